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

/// Blends between standing and walking. Steps show fully when the farmer has a chore or the player steers him, and
/// hardly when he only steps aside.
void AvatarAnimation::OnFixedStep() {
    const Vec3 position = transform().Position();
    const float change = 4 * Clock::Get().SmoothedFrameSeconds();
    animSpeed = Clamp01(animSpeed + (position != lastPosition ? change : -change));
    const bool hasChore = avatarTask && avatarTask->avatarIsBusy && avatarTask->IsAvatarMoving();
    constexpr double longestFrame = 0.2;  // the player's steering moves him once a frame, not in each fixed step
    if (position != lastPosition) movedAt = Clock::Get().GameSeconds();
    const bool isLed = farmScenePort.isThirdPersonView() && Clock::Get().GameSeconds() - movedAt < longestFrame;
    animSpeed *= hasChore || isLed ? 2 : 0.5F;
    if (animator) animator->SetNumber("Blend", moveSpeed == 0 ? 0 : Clamp01(animSpeed / moveSpeed));
    lastPosition = position;
}

}  // namespace harvale
