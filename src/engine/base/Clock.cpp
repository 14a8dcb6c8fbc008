#include "engine/base/Clock.h"

namespace harvale {

void Clock::Step(double seconds) {
    unscaledFrameSeconds = seconds;
    frameSeconds = seconds * timeScale;
    smoothedFrameSeconds += (frameSeconds - smoothedFrameSeconds) * 0.2;
    realSeconds += seconds;
    gameSeconds += frameSeconds;
    ++frameCount;
}

Clock& Clock::Get() {
    static Clock clock;
    return clock;
}

}  // namespace harvale
