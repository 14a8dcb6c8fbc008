#include "minigames/fishing/FisherManAnimation.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(FisherManAnimation, Component, (playAnimation, ChangeAnimator), animator, rod)

namespace {

/// The rod's animation for an animation of the fisherman.
const char* RodState(std::string_view fisherman) {
    if (fisherman == FisherManAnimConst::FISHING_THROW) return "Throw";
    return fisherman == FisherManAnimConst::FISHING_PULL ? "Pull" : "Rest";
}

}  // namespace

void FisherManAnimation::OnStart() {
    if (!animator) animator = object().GetComponentInChildren<Animator>();
    const Ref<GameObject> hand = object().FindDescendant("hand");
    if (hand && rod) rod->object().SetParent(hand, false);
    playAnimation(FisherManAnimConst::FISHING_IDLE);
}

void FisherManAnimation::playAnimation(std::string state) {
    constexpr float fadeSeconds = 0.15F;
    if (animator) animator->CrossFade(state, fadeSeconds);
    if (rod) rod->CrossFade(RodState(state), fadeSeconds);
}

void FisherManAnimation::ChangeAnimator(std::string trigger) {
    if (animator) animator->SetTrigger(trigger);
}

void FisherManAnimation::Play(const char* state) {
    if (exists()) instance()->playAnimation(state);
}

}  // namespace harvale
