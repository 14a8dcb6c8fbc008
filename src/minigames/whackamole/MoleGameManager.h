#pragma once
/// The rules of a round of whack-a-mole: clock, score and level. `UiManager` starts it and shows how it ends.
///
/// Reaching the target score before the clock runs out wins; hitting a bomb loses at once.

#include "engine/scene/Singletons.h"

namespace harvale {

class MoleGameManager : public SingletonMono<MoleGameManager> {
    HARVALE_COMPONENT(MoleGameManager)
public:
    float startingGameTime = 60;  ///< seconds
    int targetScore = 100;

    void StartGame();
    /// Ends a round that is under way, without a result.
    void ResetValues();
    /// Adds the 10 points of a hit, up to the target.
    void UpdateScore();
    void DecreaseTime(float timetoReduce) { gameTimer -= timetoReduce; }
    void StopTimer() { timerisOn = false; }

    float gameTimer = 0;  ///< seconds left
    int score = 0;
    int level = 1;           ///< how many moles may be out at a time
    bool isPlaying = false;  ///< a round is running: moles come
    bool isPaused = false;   ///< the pause panel is open
    bool isBombHit = false;

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    void CheckOutcome();
    void RunClock();
    void EndRound();
    void IncrementLevelCall() { RestartRoutine(levelSteps, IncrementLevel()); }
    Routine IncrementLevel();

    bool timerisOn = false;
    bool timeUp = false;
    float timeToIncrement = 0;  // seconds of each level
    RoutineId levelSteps;
};

}  // namespace harvale
