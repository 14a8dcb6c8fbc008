#pragma once
/// One round of fishing: clock, target, score, bait, the fish that the player has kept, and the bonus for equal fish in
/// a row. `LakeUi` sets the rules; `RoundDisplay` shows the round.

#include "engine/scene/Singletons.h"
#include "server/records/Settings.h"

namespace harvale {

class FishAi;

/// The finish time of a round, as the player reads it: "2 min 5 sec".
std::string FinishTimeText(float secondsUsed);
/// Minutes and seconds, such as "05 : 01".
std::string ClockText(float seconds);

class FishingPointManager : public SingletonDestroy<FishingPointManager> {
    HARVALE_COMPONENT(FishingPointManager)
public:
    enum class FishingGameType { NONE, JOB, BAIT_TOURNAMENT, SPEED_TRIAL, SPEED_TOURNAMENT, PRIVATE_TOURNAMENT };
    static constexpr int MAX_REEL_LEVEL = 3;  ///< level of the largest fish

    struct Rules {
        FishingGameType fishingGameType = FishingGameType::NONE;
        bool isFishingTournament = false;  ///< the score counts in a tournament
        int tournamentId = 0;
        std::string endsAt;          ///< end of the tournament; "" for a game without an end date
        bool isTargetScore = false;  ///< reaching `targetPoints` wins the round and ends it
        bool isSpeed = false;        ///< every fish bites, is reeled in automatically and kept without asking
        FishingConfig config;        ///< the server's settings for bait or speed fishing
    };
    Rules rules;

    // --- How it stands ---

    bool isGameStarted = false;
    bool isWin = false;
    int totalPoints = 0, targetPoints = 120;
    float gameTimeLimit = 301, timeRemaining = 301;  // seconds
    int baitLevel = 0, totalFishCount = 0;
    int level_1 = 0, level_2 = 0, level_3 = 0;  ///< number of small, medium and big fish kept
    int previousCaughtFishLevel = 0, caughtSameFishLevelCount = 0;
    Ref<GameObject> capturedFish;  ///< the fish on the hook; null without one

    void StartGame();
    /// Stops the round without a result.
    void StopGame();
    void EndGame(bool playerWon);
    /// Resets score, bait and hook, and replaces the fish in the lake.
    void ResetGame();
    void UpdateTaskTargetPoints();

    float GetGameTimeLimit() const { return gameTimeLimit; }
    float GetGameTimeLeft() const { return timeRemaining; }
    int GetTotalTime() const { return int(gameTimeLimit) / 60; }
    int GetTotalScore() const { return totalPoints; }

    void IncrementPoint(int points);
    /// Call it when the hook is back at the rod: asks whether to keep a caught fish or to use it as bait. In speed
    /// fishing the fish is kept at once.
    void FishShowCanvas();
    void Carry();
    void UseBait();
    /// Removes the fish on the hook, if there is one.
    void LoseFish();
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
    const FishAi& Fish() const;

    Needed<GameObject> storedFishContainer;  ///< hidden parent of the fish kept
    Needed<GameObject> bubblePoints;         ///< parent of all bubbles that change the score
    // Defaults for settings that the server doesn't give; the `task` ones are for a job.
    int ownTargetPoints = 120, taskTargetPoints = 100;
    float ownGameTimeLimit = 301, taskGameTimeLimit = 301;
    bool timerIsRunning = false;
    int totalGamesPlayed = 0, totalGamesCompleted = 0;
    int64_t startTime = 0;  // Unix milliseconds
    RoutineId round;
};

inline FishingPointManager& Round() {
    return *FishingPointManager::instance();
}

HARVALE_ENUM(FishingPointManager::FishingGameType, NONE, JOB, BAIT_TOURNAMENT, SPEED_TRIAL, SPEED_TOURNAMENT,
             PRIVATE_TOURNAMENT)

}  // namespace harvale
