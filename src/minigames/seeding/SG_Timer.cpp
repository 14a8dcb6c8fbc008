/*
 * Counts a round down by frame time, passes the time to SeedingGameManager for display, and
 * reports the end once.
 */
#include "minigames/seeding/SG_Timer.h"

#include "engine/base/Clock.h"
#include "minigames/seeding/SG_UiHandler.h"
#include "minigames/seeding/SeedingGameManager.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SG_Timer, Component, timeRemaining, isTimerRunning)

void SG_Timer::StartTimer(float gameTimeInSec) {
    timeRemaining = gameTimeInSec;
    isTimerRunning = true;
}

void SG_Timer::OnFrame() {
    if (!isTimerRunning || SG_UiHandler::instance()->pauseBool) return;
    // IncTimer can push the time below zero, so the display is clamped. 125.7 seconds become 125,
    // shown as 2 minutes and 5 seconds.
    const int seconds = int(std::max(timeRemaining, 0.0F));
    SeedingGameManager::instance()->UpdateTimeUi(seconds / 60, seconds % 60);
    if (timeRemaining > 0) {
        timeRemaining -= Clock::Get().FrameSeconds();
        return;
    }
    timeRemaining = 0;
    StopTimer();
    SeedingGameManager::instance()->TimeUp();
}

}  // namespace harvale
