#pragma once
/// One round of fishing: its clock and target, the score, the fish carried in, the bait and the bonus for equal fish in
/// a row. `LakeUi` chooses how it is played and shows everything.

#include "engine/scene/Singletons.h"
#include "server/records/Settings.h"

namespace harvale {

/// The finish time of a round, as the player reads it: "2 min 5 sec".
std::string FinishTimeText(float secondsUsed);
/// "05 : 01"
std::string ClockText(float seconds);

class FishingPointManager : public SingletonDestroy<FishingPointManager> {
    HARVALE_COMPONENT(FishingPointManager)
public:
    enum class FishingGameType { NONE, JOB, BAIT_TOURNAMENT, SPEED_TRIAL, SPEED_TOURNAMENT, PRIVATE_TOURNAMENT };
    static constexpr int MAX_REEL_LEVEL = 3;  ///< of fish

    // --- How the round is played. The lake sets this before it starts one. ---

    FishingGameType fishingGameType = FishingGameType::NONE;
    Maybe<FishingConfig> fishingConfig;
    bool isFishingTournament = false;  ///< the score counts in a tournament
    int tournamentId = 0;
    bool isTargetScore = false;   ///< reaching `targetPoints` wins and ends it
    bool isReelLevelMax = false;  ///< every fish bites and is carried in without a question
    bool isAutoPullReel = false;  ///< the reel turns by itself while a fish is on
    float reelSpeedSmall = 0, reelSpeedMed = 0, reelSpeedLarge = 0;
    int bonusFactor = 0;  ///< equal fish in a row that earn a bonus; 0 = none is paid
    int bonusSmall = 0, bonusMed = 0, bonusLarge = 0;

    // --- How it stands ---

    bool isGameStarted = false;
    bool isWin = false;
    int totalPoints = 0, targetPoints = 120;
    float gameTimeLimit = 301, timeRemaining = 301;
    int baitLevel = 0, totalFishCount = 0;
    int level_1 = 0, level_2 = 0, level_3 = 0;  ///< fish carried in: small, medium, big
    int previousCaughtFishLevel = 0, caughtSameFishLevelCount = 0;
    Ref<GameObject> capturedFish;  ///< on the hook
    int capturedFishId = 0, capturedFishLevel = 0, capturedFishObjId = 0;

    void StartGame();
    /// Without a result.
    void StopGame();
    void EndGame(bool playerWon);
    /// Clears score, bait and hook, and fills the lake anew.
    void ResetGame();
    void UpdateTaskTargetPoints();
    void UpdateFishingConfig(const FishingConfig& config) { fishingConfig = config; }

    float GetGameTimeLimit() const { return gameTimeLimit; }
    float GetGameTimeLeft() const { return timeRemaining; }
    int GetTotalTime() const { return int(gameTimeLimit) / 60; }
    int GetTotalScore() const { return totalPoints; }

    void IncrementPoint(int points);
    /// The hook is back at the rod.
    void FishShowCanvas();
    void Carry();
    void UseBait();
    std::string GetFishType() const;
    void UpdateFishReelSpeed(int fishLevel);

protected:
    void OnClaimed() override;
    void OnEnable() override;
    void OnFrame() override;
    void OnDestroy() override;

private:
    Routine Play();
    void StopRound();
    void CaptureFishToManager();
    void updateFishCount(int level);
    void CheckForBonus(int level);
    int BonusOf(int level) const;

    Needed<GameObject> hookEndPoint;         ///< carries the fish on the hook
    Needed<GameObject> storedFishContainer;  ///< and this one, which is hidden, those that were carried in
    Needed<GameObject> bubblePoints;         ///< all bubbles with a value
    int taskTargetPoints = 100;              ///< of a job round for which the server names none
    float taskGameTimeLimit = 301;
    bool timerIsRunning = false;
    int totalGamesPlayed = 0, totalGamesCompleted = 0;
    int64_t startTime = 0;  // Unix milliseconds
    RoutineId round;
};
HARVALE_ENUM(FishingPointManager::FishingGameType, NONE, JOB, BAIT_TOURNAMENT, SPEED_TRIAL, SPEED_TOURNAMENT,
             PRIVATE_TOURNAMENT)

}  // namespace harvale
