#pragma once
/// The farms' clock. It is monotonic: a correction of the system clock never sets it back, nor lets it jump while the
/// server runs. Tests set and step it.

#include <atomic>
#include <cstdint>
#include <string>
#include <string_view>

namespace localserver {

constexpr int64_t oneMinute = 60;
constexpr int64_t oneHour = 60 * oneMinute;
constexpr int64_t oneDay = 24 * oneHour;

class GameTime {
public:
    /// Seconds since 1970, in GMT.
    int64_t Now() const;
    /// The system clock's time, right or wrong.
    int64_t Machine() const;
    /// Starts at the system clock's time. If that is behind what either clock showed when somebody played last, goes on
    /// from there, plus what the system clock has gained since. 0 means never played.
    void Begin(int64_t lastNow, int64_t lastMachine);
    /// Stops this clock and its view of the system clock at a moment; then only `Step` moves them. With 0 both run:
    /// call `Begin` next.
    void Set(int64_t seconds);
    /// Moves the clock forward, whether it stands still or runs.
    void Step(int64_t seconds);

    /// The time as "2024-05-01 10:00:00", `offset` seconds from now.
    std::string Text(int64_t offset = 0) const { return Write(Now() + offset); }
    /// "wednesday"
    std::string DayName() const { return DayName(Now()); }
    static std::string DayName(int64_t seconds);

    static std::string Write(int64_t seconds);
    /// Reads a time in that form; 0 when the text is none.
    static int64_t Read(std::string_view text);

private:
    int64_t Ticks() const;

    std::atomic<int64_t> standingAt_{0};  ///< the moment at which both clocks are stopped; 0 while they run
    std::atomic<int64_t> ahead_{0};       ///< what `Now` adds to `Ticks`
};

}  // namespace localserver
