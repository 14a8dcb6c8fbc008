#include "minigames/whackamole/MoleGameManager.h"

#include "engine/base/Clock.h"
#include "minigames/whackamole/MoleManager.h"
#include "minigames/whackamole/UiManager.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(MoleGameManager, Component, startingGameTime, targetScore, gameTimer, score, level,
                         timeToIncrement, timerisOn, isPlaying, isPaused, timeUp, isBombHit)

namespace {

constexpr int levelsInARound = 5;
constexpr int pointsOfAHit = 10;

}  // namespace

void MoleGameManager::OnStart() {
    gameTimer = startingGameTime;
    timeToIncrement = startingGameTime / levelsInARound;
}

void MoleGameManager::ResetValues() {
    EndRound();
    gameTimer = startingGameTime;
    score = 0;
    level = 1;
    timeUp = isBombHit = false;
    UiManager::instance()->ScoreUpdate(score);
}

void MoleGameManager::StartGame() {
    ResetValues();
    timerisOn = isPlaying = true;
    UiManager::instance()->ShowGameProcessUi();
    MoleManager::instance()->SpawnMoleCall();
    IncrementLevelCall();
}

/// Stops clock, levels and new moles, so that nothing of this round goes on in the next one.
void MoleGameManager::EndRound() {
    StopTimer();
    isPlaying = false;
    StopRoutine(levelSteps);
    MoleManager::instance()->StopSpawning();
}

void MoleGameManager::UpdateScore() {
    score = std::min(score + pointsOfAHit, targetScore);
    UiManager::instance()->ScoreUpdate(score);
}

void MoleGameManager::OnFrame() {
    if (!timerisOn || isPaused) return;
    CheckOutcome();
    if (timerisOn) RunClock();
    MoleManager::instance()->GetNoOfMolesAlive();
}

void MoleGameManager::CheckOutcome() {
    if (score >= targetScore) {
        EndRound();
        return UiManager::instance()->ShowSuccessPanel(startingGameTime, gameTimer);
    }
    if (isBombHit)
        EndRound();  // `MoleManager::BombGotHit` has scheduled the result screen
    else if (gameTimer <= 0)
        timeUp = true;
}

void MoleGameManager::RunClock() {
    const Ref<UiManager> display = UiManager::instance();
    if (timeUp) {
        ResetValues();
        gameTimer = 0;
        display->UpdateTimer(gameTimer);  // shows 0: a missed mole may have taken the last seconds at once
        return display->ShowTimeUpPanel();
    }
    gameTimer -= Clock::Get().FrameSeconds();
    display->UpdateTimer(gameTimer);
}

Routine MoleGameManager::IncrementLevel() {
    while (isPlaying) {
        co_await Seconds(timeToIncrement);
        ++level;
    }
}

}  // namespace harvale
