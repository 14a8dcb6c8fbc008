/*
 * Turns physics events into the fate of one seed. Entering a hole's trigger during a round claims
 * it and lets it sink; a first collision makes it fade. Either way the seed destroys itself.
 */
#include "minigames/seeding/SG_Seed.h"

#include "engine/base/Clock.h"
#include "minigames/seeding/SeedingGameManager.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SG_Seed, Component, destroyDuration, ownCollider, looks, isSeeded, isTouchedDown)

void SG_Seed::OnTriggerEnter(Component& other) {
    const Ref<SeedingGameManager> game = SeedingGameManager::instance();
    if (isSeeded || !game->IsGameRunning() || !game->IsSeedHole(other)) return;
    isSeeded = true;
    // ClaimSeed may clear the whole land, so this seed's plant must be shown after it, or it would
    // vanish with the others.
    game->ClaimSeed();
    game->ShowSeededEffect(other.object());
    // Without its collider, the seed falls through the ground.
    ownCollider->SetEnabled(false);
    constexpr double secondsToSink = 2;
    CallLater(secondsToSink, [this] { GameObject::Destroy(Ref<GameObject>(object())); });
}

void SG_Seed::OnCollisionEnter(Component&) {
    // Later bounces find the flag set and do nothing.
    if (std::exchange(isTouchedDown, true)) return;
    SeedingGameManager::instance()->SeedTouchesGround();
    StartRoutine(FadeOut());
}

Routine SG_Seed::FadeOut() {
    for (float passed = 0; passed < destroyDuration; passed += Clock::Get().FrameSeconds()) {
        looks->SetColor(Color().WithAlpha(1 - passed / destroyDuration));
        co_await NextFrame();
    }
    GameObject::Destroy(Ref<GameObject>(object()));
}

}  // namespace harvale
