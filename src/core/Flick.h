#pragma once
/// Tells a quick flick from a slow drag along one line, by how long the last 10 pixels took. The frame rate makes no
/// difference:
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
    /// Returns the direction of the flick: 1 towards larger coordinates, -1 towards smaller ones, 0 for none.
    int End(float pixels) {
        Move(pixels);
        return IsStretchQuick() ? direction : 0;
    }
    /// Coordinate at which the current stretch of 10 pixels began.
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
    int direction = 0;  // 1 or -1 after a quick stretch, 0 after a slow one
};

}  // namespace harvale
