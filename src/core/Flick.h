#pragma once
/// Tells a quick flick from a slow drag along one line. What counts is how quickly its last pixels were made, however
/// many frames that took:
///
///     flick.Begin(event.position.x);
///     flick.Move(event.position.x);                          // with each drag event
///     if (flick.End(event.position.x) > 0) FlyAwayToTheRight();

#include <cmath>

#include "engine/base/Clock.h"

namespace harvale {

class Flick {
public:
    void Begin(float pixels) {
        direction = 0;
        StartStretch(pixels);
    }
    void Move(float pixels) {
        const float way = pixels - start;
        if (std::abs(way) < STRETCH_PIXELS) return;
        direction = !IsStretchQuick() ? 0 : way > 0 ? 1 : -1;
        StartStretch(pixels);
    }
    /// Where it was flicked: 1 up the line, -1 down, 0 when it was only dragged.
    int End(float pixels) {
        Move(pixels);
        return IsStretchQuick() ? direction : 0;
    }
    /// Where the stretch began that the pointer is on.
    float Start() const { return start; }

private:
    static constexpr float STRETCH_PIXELS = 10;
    static constexpr double STRETCH_SECONDS = 0.5;

    void StartStretch(float pixels) {
        start = pixels;
        startSeconds = Clock::Get().GameSeconds();
    }
    bool IsStretchQuick() const { return Clock::Get().GameSeconds() - startSeconds <= STRETCH_SECONDS; }

    float start = 0;
    double startSeconds = 0;
    int direction = 0;  // of the stretch before, when that was quick
};

}  // namespace harvale
