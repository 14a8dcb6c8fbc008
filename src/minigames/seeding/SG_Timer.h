#pragma once
/// The clock of a round of seed drop. It stands still while the game is paused.

#include "engine/scene/Singletons.h"

namespace harvale {

class SG_Timer : public SingletonMono<SG_Timer> {
    HARVALE_COMPONENT(SG_Timer)
public:
    void StartTimer(float gameTimeInSec);
    void StopTimer() { isTimerRunning = false; }
    /// Adds seconds to the clock; a negative number takes some away.
    void IncTimer(int incTime) { timeRemaining += float(incTime); }

protected:
    void OnFrame() override;

private:
    float timeRemaining = 0;  // seconds
    bool isTimerRunning = false;
};

}  // namespace harvale
