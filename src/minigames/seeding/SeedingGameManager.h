#pragma once
/// The rules of a round of seed drop: each seed that falls into a hole counts and wins seconds, and enough of them
/// before the clock runs out win the round. `SG_UiHandler` starts it and shows how it ends.

#include "engine/scene/Singletons.h"
#include "engine/world/Collider.h"
#include "engine/world/ParticleSystem.h"

namespace harvale {

class SeedingGameManager : public SingletonMono<SeedingGameManager> {
    HARVALE_COMPONENT(SeedingGameManager)
public:
    /// `rowId` is the server's number of the round.
    void StartGame(int rowId);
    /// Ends a round that is under way, without a result.
    void LeaveGame();
    void ClearPlants();
    /// True during a round: only then do seeds count.
    bool IsGameRunning() const { return isGameRunning; }

    // Events of a round
    void DropSeed();
    bool IsSeedHole(const Component& collider) const;
    void ClaimSeed();
    void ShowSeededEffect(GameObject& seedHole);
    void SeedTouchesGround();
    void UpdateTimeUi(int min, int sec);
    void TimeUp();

    // The beam (`Target...`) and the speed-up of the drone. Each lasts some seconds.
    void TargetActivate();
    void TargetDeactivate();
    void SpeedUpActivate();
    void SpeedUpDeactivate();
    bool IsTargetActivated() const { return isTargetActivated; }
    bool IsSpeedUpActivated() const { return isSpeedUpActivated; }
    float GetTargetDuration() const { return targetDuration; }
    float GetSpeedUpDuration() const { return droneSpeedUpDuration; }
    float GetSeedDropCoolDownTime() const { return seedDropCoolTime; }

    // For the result screen and the report to the server
    int GetGameRowId() const { return rowId; }
    int GetSeedTargetCount() const { return seedTargetCount; }
    int GetTimeLeftInSec() const { return timeLeftInSec; }
    /// The seconds at the start of a won round, and those won by its seeds. The last seed's come too late to count.
    int GetOverallTargetTimeInSec() const { return targetTimeInSec + timeIncOnSeeded * (seedTargetCount - 1); }
    void ResetWinStreak() { winningStreak = 0; }

protected:
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;

private:
    static GameObject& PlantOf(const GameObject& seedHole) { return *seedHole.Child(0); }
    void ShowSeedCount();
    void Rest();
    void End();
    Routine EndGame();
    void ReportScore() const;

    // Set by the scene
    Needed<GameObject> seed;                 // template for new seeds
    Needed<GameObject> landSeedHolesHolder;  // each child is a hole, whose first child is its plant
    Needed<ParticleSystem> seedParticleSystem;
    int initSeedTargetCount = 20;
    int initTargetTimeInSec = 120;
    int timeIncOnSeeded = 3;
    int seedsPerLand = 16;       // when so many are planted, the land is cleared
    float seedDropCoolTime = 0;  // seconds between two seeds
    float targetDuration = 0;
    int targetLimit = 0;  // how often the beam can be used in a round
    float droneSpeedUpDuration = 0, droneSpeedUpVal = 0;
    int droneSpeedUpReducedTimeVal = 0;  // seconds that a speed-up adds to the clock; negative to take some

    int seedTargetCount = 0, targetTimeInSec = 0;  // for the current round
    int timeLeftInSec = 0;                         // as shown last
    int claimedSeedCount = 0, claimedSeedsInCurLand = 0;
    int winningStreak = 0;
    int targetUsedCount = 0;
    int rowId = 0;
    bool isGameRunning = false, isGameWin = false;
    bool isTargetActivated = false, isSpeedUpActivated = false;
    std::vector<Ref<Collider>> seedHoleColliders;
    RoutineId ending;
    double enteredAt = 0;  // when the scene began, in real seconds
};

}  // namespace harvale
