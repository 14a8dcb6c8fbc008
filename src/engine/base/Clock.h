#pragma once
/// All time the game knows. The program's loop steps it once a frame; a test sets and steps it by hand.

#include <cstdint>

namespace harvale {

class Clock {
public:
    /// Steps to the next frame. Real time advances by `seconds`, game time by `seconds` times the time scale.
    void Step(double seconds);
    /// Advances real and calendar time, but not game time, as for a time in which the player was away.
    void Skip(double seconds) { realSeconds += seconds; }

    /// Duration of the last frame in game time; 0 while the game is paused by a time scale of 0.
    float FrameSeconds() const { return float(frameSeconds); }
    float UnscaledFrameSeconds() const { return float(unscaledFrameSeconds); }
    float SmoothedFrameSeconds() const { return float(smoothedFrameSeconds); }
    double GameSeconds() const { return gameSeconds; }
    /// Real time since the program's start, also while the game is paused.
    double RealSeconds() const { return realSeconds; }
    int64_t FrameCount() const { return frameCount; }

    float TimeScale() const { return float(timeScale); }
    void SetTimeScale(float scale) { timeScale = scale < 0 ? 0 : scale; }

    /// The calendar: milliseconds since 1970 in UTC.
    int64_t UnixMilliseconds() const { return unixAtStart + int64_t(realSeconds * 1000); }
    int64_t UnixSeconds() const { return UnixMilliseconds() / 1000; }
    void SetUnixMilliseconds(int64_t now) { unixAtStart = now - int64_t(realSeconds * 1000); }

    static constexpr double fixedStep = 0.02;

    /// The clock of the running game.
    static Clock& Get();

private:
    // Begins above 0.05: services that take their first reading after 0.05 s must get it on the first frame.
    double realSeconds = 0.1;
    double gameSeconds = 0.1;
    double frameSeconds = 0;
    double unscaledFrameSeconds = 0;
    double smoothedFrameSeconds = 1.0 / 60;
    double timeScale = 1;
    int64_t frameCount = 0;
    int64_t unixAtStart = 0;
};

}  // namespace harvale
