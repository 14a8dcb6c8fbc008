#include "farm/avatar/AvatarAnimation.h"

#include "core/ports/FarmScene.h"
#include "engine/base/Clock.h"
#include "farm/avatar/AvatarTask.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(AvatarAnimation, Component, moveSpeed)

void AvatarAnimation::OnCreate() {
    animator = object().GetComponentInChildren<Animator>(true);
    avatarTask = GetComponent<AvatarTask>();
}

void AvatarAnimation::ChangeAnimator(const std::string& animName) {
    if (animator) animator->SetTrigger(animName);
}

void AvatarAnimation::playAnimation(const std::string& animation) {
    if (animator) animator->Play(animation);
}

/// He gets going at once when somebody wants him somewhere, and slowly otherwise.
void AvatarAnimation::OnFixedStep() {
    const Vec3 position = transform().Position();
    const float change = 4 * Clock::Get().SmoothedFrameSeconds();
    animSpeed = Clamp01(animSpeed + (position != lastPosition ? change : -change));
    const bool hasChore = avatarTask && avatarTask->avatarIsBusy && avatarTask->IsAvatarMoving();
    constexpr double longestFrame = 0.2;  // between two steps that the player leads him
    if (position != lastPosition) movedAt = Clock::Get().GameSeconds();
    const bool isLed = farmScenePort.isThirdPersonView() && Clock::Get().GameSeconds() - movedAt < longestFrame;
    animSpeed *= hasChore || isLed ? 2 : 0.5F;
    if (animator) animator->SetNumber("Blend", moveSpeed == 0 ? 0 : Clamp01(animSpeed / moveSpeed));
    lastPosition = position;
}

}  // namespace harvale
