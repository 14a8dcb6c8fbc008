/*
 * Keeps the rules and the state of a round. StartGame resets the counters and sets the drone, the
 * tap input and the clock going. SG_TapToSeed then calls DropSeed, a seed that meets a hole calls
 * ClaimSeed, and the round ends there at the target or in TimeUp when SG_Timer runs out. Both go
 * through End, which stops play and starts the EndGame routine for the sounds, the last plants and
 * the result. LeaveGame stops a round without a result.
 */
#include "minigames/seeding/SeedingGameManager.h"

#include <fmt/format.h>

#include <algorithm>

#include "analytics/AnalyticsConst.h"
#include "analytics/MobileAnalyticsService.h"
#include "core/SeedingAudioManager.h"
#include "engine/base/Clock.h"
#include "minigames/seeding/SG_TapToSeed.h"
#include "minigames/seeding/SG_Timer.h"
#include "minigames/seeding/SG_UiHandler.h"
#include "minigames/seeding/SeedingGameDrone.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SeedingGameManager, Component, seed, landSeedHolesHolder, seedParticleSystem,
                         initSeedTargetCount, initTargetTimeInSec, timeIncOnSeeded, seedsPerLand, seedDropCoolTime,
                         targetDuration, targetLimit, droneSpeedUpDuration, droneSpeedUpVal, droneSpeedUpReducedTimeVal,
                         timeLeftInSec, claimedSeedCount, claimedSeedsInCurLand, winningStreak, isGameRunning)

namespace {

constexpr Vec3 belowDrone{0, -1, 0};
constexpr double secondsBetweenSprouts = 0.15, secondsToLook = 0.5;

void PlaySound(const char* id) {
    SeedingAudioManager::instance()->Play(id);
}

}  // namespace

void SeedingGameManager::OnEnable() {
    enteredAt = Clock::Get().RealSeconds();
    MobileAnalyticsService::instance()->LogPlayerEvent(AnalyticsConst::SEEDING_GAME_VISIT);
}

void SeedingGameManager::OnStart() {
    for (GameObject* hole : landSeedHolesHolder->children()) {
        seedHoleColliders.push_back(hole->GetComponent<Collider>());
    }
    // Walks seedHoleColliders, so the list must be filled first.
    ClearPlants();
    SeedingGameDrone::instance()->SetupDronePathPoints(*landSeedHolesHolder);
}

void SeedingGameManager::OnDisable() {
    if (!MobileAnalyticsService::exists()) return;
    const int secondsSpent = int(Clock::Get().RealSeconds() - enteredAt);
    MobileAnalyticsService::instance()->LogPlayerEvent(AnalyticsConst::SEEDING_GAME_SPENT_TIME, secondsSpent);
}

// --- From the start to the end ---------------------------------------------------------------------------------------

void SeedingGameManager::StartGame(int registeredRow) {
    rowId = registeredRow;
    seedTargetCount = initSeedTargetCount;
    targetTimeInSec = initTargetTimeInSec;
    // Has to precede ClearPlants, which would start the land's count at 1 if seeds of the last
    // round were still counted.
    claimedSeedCount = targetUsedCount = 0;
    isGameWin = isTargetActivated = false;
    ClearPlants();
    ShowSeedCount();
    UpdateTimeUi(targetTimeInSec / 60, targetTimeInSec % 60);
    SG_UiHandler::instance()->EnableTargetBtn();
    // Called directly because isTargetActivated has just been cleared, so TargetDeactivate would
    // leave a beam that is still lit.
    SeedingGameDrone::instance()->DeactivateLaser();
    SeedingGameDrone::instance()->StartSeed();
    SG_TapToSeed::instance()->SetEnabled(true);
    SG_Timer::instance()->StartTimer(float(targetTimeInSec));
    SG_UiHandler::instance()->ShowGameProcessUi();
    PlaySound(SeedingAudioManager::SEEDING_DRONE_SOUND);
    isGameRunning = true;
}

void SeedingGameManager::LeaveGame() {
    isGameRunning = false;
    StopRoutine(ending);
    Rest();
}

void SeedingGameManager::Rest() {
    TargetDeactivate();
    SeedingGameDrone::instance()->StopSeed();
    SG_TapToSeed::instance()->SetEnabled(false);
    SG_Timer::instance()->StopTimer();
    SeedingAudioManager::instance()->Stop(SeedingAudioManager::SEEDING_TIME_RUNNING_OUT_SOUND);
}

void SeedingGameManager::TimeUp() {
    isGameWin = claimedSeedCount >= seedTargetCount;
    End();
}

/// Ends the round at once: seeds that are still in the air don't count any more.
void SeedingGameManager::End() {
    // Lets only the first call through, whether the target or the clock comes first, so the ending
    // starts once per round.
    if (!std::exchange(isGameRunning, false)) return;
    Rest();
    RestartRoutine(ending, EndGame());
}

Routine SeedingGameManager::EndGame() {
    // ClaimSeed calls End before SG_Seed shows the winning seed's plant. By the next frame that
    // plant is active, and the loop below skips its hole.
    co_await NextFrame();
    winningStreak = isGameWin ? winningStreak + 1 : 0;
    PlaySound(isGameWin ? SeedingAudioManager::SEEDING_WINNER_SOUND : SeedingAudioManager::SEEDING_TIME_OVER_SOUND);
    if (isGameWin) {
        // A win fills the remaining holes one after another: 4 empty ones take about 4 * 0.15 =
        // 0.6 seconds, plus 0.5 to look.
        for (const Ref<Collider>& hole : seedHoleColliders) {
            if (PlantOf(hole->object()).IsActive()) continue;
            ShowSeededEffect(hole->object());
            co_await Seconds(secondsBetweenSprouts);
        }
        co_await Seconds(secondsToLook);
    }
    ReportScore();
    SG_UiHandler::instance()->ShowResultUi(isGameWin);
}

void SeedingGameManager::ReportScore() const {
    MobileAnalyticsService::instance()->LogPlayerEvent(
        AnalyticsConst::SEEDING_GAME_SCORE,
        fmt::format("score: {}/{}\nTime: {}/{}\nWinning streak: {}", claimedSeedCount, seedTargetCount,
                    targetTimeInSec - timeLeftInSec, targetTimeInSec, winningStreak));
}

// --- Seeds -----------------------------------------------------------------------------------------------------------

void SeedingGameManager::DropSeed() {
    const Vec3 place = SeedingGameDrone::instance()->transform().Position() + belowDrone;
    GameObject::Clone(*seed, place, seed->transform.Rotation())->SetActive(true);
    SG_UiHandler::instance()->LoadSeedDroptimer();
    PlaySound(SeedingAudioManager::SEEDING_SEED_BOUNCE_SOUND);
}

bool SeedingGameManager::IsSeedHole(const Component& collider) const {
    return std::any_of(seedHoleColliders.begin(), seedHoleColliders.end(),
                       [&](const Ref<Collider>& hole) { return hole == &collider; });
}

void SeedingGameManager::ClaimSeed() {
    ++claimedSeedCount;
    ++claimedSeedsInCurLand;
    SG_Timer::instance()->IncTimer(timeIncOnSeeded);
    SG_UiHandler::instance()->ShowTimeInc(timeIncOnSeeded);
    ShowSeedCount();
    PlaySound(SeedingAudioManager::SEEDING_SEED_DROPPED_SOUND);
    // The target is tested first, so a last seed that also fills the land leaves the plants
    // standing for the ending.
    if (claimedSeedCount >= seedTargetCount) {
        isGameWin = true;
        End();
    } else if (claimedSeedsInCurLand >= seedsPerLand) {
        // With seedsPerLand at 12, the land is cleared at seeds 12, 23 and 34, since the count
        // restarts at 1 and 11 more fill it.
        ClearPlants();
    }
}

/// Removes all plants. During a round this happens when the land is full; its last seed then counts as the first one of
/// the next land.
void SeedingGameManager::ClearPlants() {
    // The start buttons call this while the old round's count may still be there; a 1 set then is
    // corrected in StartGame.
    claimedSeedsInCurLand = claimedSeedCount > 0 ? 1 : 0;
    for (const Ref<Collider>& hole : seedHoleColliders) PlantOf(hole->object()).SetActive(false);
}

void SeedingGameManager::ShowSeededEffect(GameObject& seedHole) {
    seedParticleSystem->transform().SetPosition(seedHole.transform.Position());
    seedParticleSystem->Play();
    PlantOf(seedHole).SetActive(true);
}

void SeedingGameManager::SeedTouchesGround() {
    PlaySound(SeedingAudioManager::SEEDING_SEED_TOUCHDOWN_SOUND);
}

// --- Display ---------------------------------------------------------------------------------------------------------

void SeedingGameManager::ShowSeedCount() {
    SG_UiHandler::instance()->updateSeedCount(claimedSeedCount, seedTargetCount);
}

void SeedingGameManager::UpdateTimeUi(int min, int sec) {
    SG_UiHandler::instance()->updateTime(fmt::format("{:02}:{:02}", min, sec));
    // Taken from the numbers on display, so the reported time matches the clock on the screen in
    // whole seconds.
    timeLeftInSec = min * 60 + sec;
    // Called in every frame: the sound starts again once it has ended.
    if (timeLeftInSec <= 10) PlaySound(SeedingAudioManager::SEEDING_TIME_RUNNING_OUT_SOUND);
}

// --- Beam and speed-up -----------------------------------------------------------------------------------------------

void SeedingGameManager::TargetActivate() {
    if (isTargetActivated || targetUsedCount >= targetLimit) return;
    isTargetActivated = true;
    ++targetUsedCount;
    SG_UiHandler::instance()->LoadTargetTimer();
    SeedingGameDrone::instance()->ActivateLaser();
}

void SeedingGameManager::TargetDeactivate() {
    // Rest calls this whether or not the beam is on; testing the old value leaves the laser and
    // its sound untouched if it is off.
    if (std::exchange(isTargetActivated, false)) SeedingGameDrone::instance()->DeactivateLaser();
    // The button is locked when the last use is over, not when it begins; until then
    // TargetActivate ignores taps.
    if (targetUsedCount >= targetLimit) SG_UiHandler::instance()->DisableTargetBtn();
}

void SeedingGameManager::SpeedUpActivate() {
    if (isSpeedUpActivated) return;
    isSpeedUpActivated = true;
    SG_UiHandler::instance()->LoadSpeedUpTimer();
    SeedingGameDrone::instance()->SpeedUpByVal(droneSpeedUpVal);
    // Added as it stands, so the value must be negative to cost time: -5 turns 40 seconds into 35.
    SG_Timer::instance()->IncTimer(droneSpeedUpReducedTimeVal);
    SG_UiHandler::instance()->ShowTimeInc(droneSpeedUpReducedTimeVal);
}

void SeedingGameManager::SpeedUpDeactivate() {
    // The flag keeps speed-up and slow-down in pairs, so the value is subtracted once for each
    // time it was added.
    if (std::exchange(isSpeedUpActivated, false)) SeedingGameDrone::instance()->SpeedDownByVal(droneSpeedUpVal);
}

}  // namespace harvale
