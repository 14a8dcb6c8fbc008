#pragma once
/// One round of fishing: its clock and target, the score, the fish carried in, the bait and the bonus for equal fish in
/// a row. `LakeUi` chooses how it is played and shows everything.

#include "engine/scene/Singletons.h"
#include "server/records/Settings.h"

namespace harvale {

class FishAi;

/// The finish time of a round, as the player reads it: "2 min 5 sec".
std::string FinishTimeText(float secondsUsed);
/// "05 : 01"
std::string ClockText(float seconds);

class FishingPointManager : public SingletonDestroy<FishingPointManager> {
    HARVALE_COMPONENT(FishingPointManager)
public:
    enum class FishingGameType { NONE, JOB, BAIT_TOURNAMENT, SPEED_TRIAL, SPEED_TOURNAMENT, PRIVATE_TOURNAMENT };
    static constexpr int MAX_REEL_LEVEL = 3;  ///< of fish

    /// How a round is played.
    struct Rules {
        FishingGameType fishingGameType = FishingGameType::NONE;
        bool isFishingTournament = false;  ///< the score counts in a tournament
        int tournamentId = 0;
        std::string endsAt;          ///< the tournament; "" for a game that goes on for ever
        bool isTargetScore = false;  ///< reaching `targetPoints` wins and ends it
        bool isSpeed = false;        ///< every fish bites, the reel turns by itself, and nobody asks what to do with it
        FishingConfig config;        ///< what the server has set for this way of fishing
    };
    Rules rules;

    // --- How it stands ---

    bool isGameStarted = false;
    bool isWin = false;
    int totalPoints = 0, targetPoints = 120;
    float gameTimeLimit = 301, timeRemaining = 301;  // seconds
    int baitLevel = 0, totalFishCount = 0;
    int level_1 = 0, level_2 = 0, level_3 = 0;  ///< fish carried in: small, medium, big
    int previousCaughtFishLevel = 0, caughtSameFishLevelCount = 0;
    Ref<GameObject> capturedFish;  ///< on the hook; none when it is free

    void StartGame();
    /// Without a result.
    void StopGame();
    void EndGame(bool playerWon);
    /// Clears score, bait and hook, and fills the lake anew.
    void ResetGame();
    void UpdateTaskTargetPoints();

    float GetGameTimeLimit() const { return gameTimeLimit; }
    float GetGameTimeLeft() const { return timeRemaining; }
    int GetTotalTime() const { return int(gameTimeLimit) / 60; }
    int GetTotalScore() const { return totalPoints; }

    void IncrementPoint(int points);
    /// The hook is back at the rod.
    void FishShowCanvas();
    void Carry();
    void UseBait();
    /// Whatever is on the hook is gone.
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

    Needed<GameObject> storedFishContainer;  ///< hidden, with the fish that were carried in
    Needed<GameObject> bubblePoints;         ///< all bubbles with a value
    // Where the server says nothing, also for a job.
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
