/*
 * Follows one press from start to release. Begin accepts it only in a running round, after the
 * cool-down and off the UI; Hold gives it up once it is too long or strays; End drops the seed if
 * the press is still accepted. A refused press leaves clicking false, so Hold and End have no
 * effect on it.
 */
#include "minigames/seeding/SG_TapToSeed.h"

#include "core/HV_Core.h"
#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "minigames/seeding/SeedingGameManager.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SG_TapToSeed, Component, lastTouchTime, clicking)

namespace {

constexpr double clickDuration = 0.3, longClickDuration = 0.4;  // seconds
constexpr float touchDelta = 50;                                // pixels

}  // namespace

void SG_TapToSeed::OnFrame() {
    const Input& input = Input::Get();
    if (input.IsPointerPressed()) Begin();
    if (input.IsPointerHeld()) Hold();
    if (input.IsPointerReleased()) End();
}

void SG_TapToSeed::Begin() {
    const Ref<SeedingGameManager> game = SeedingGameManager::instance();
    const double now = Clock::Get().GameSeconds();
    if (!game->IsGameRunning() || now < lastTouchTime + game->GetSeedDropCoolDownTime()) return;
    if (HV_Core::IsPointerOverUIObject()) return;
    totalDownTime = now;
    clicking = true;
    touchPosition = Input::Get().PointerPosition();
}

void SG_TapToSeed::Hold() {
    const bool isLong = Clock::Get().GameSeconds() > totalDownTime + longClickDuration;
    if (isLong || glm::distance(Input::Get().PointerPosition(), touchPosition) > touchDelta) clicking = false;
}

void SG_TapToSeed::End() {
    const double now = Clock::Get().GameSeconds();
    // Stricter than Hold: a press released after 0.35 seconds still has clicking set, but exceeds
    // 0.3 and drops nothing.
    if (!std::exchange(clicking, false) || now >= totalDownTime + clickDuration) return;
    lastTouchTime = now;
    SeedingGameManager::instance()->DropSeed();
}

}  // namespace harvale
