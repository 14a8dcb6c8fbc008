#pragma once
/// The farms' own time. It never goes back, and runs with the machine, but not with the machine's clock: that one may
/// be wrong, and corrected at any moment. Tests set and step it.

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
    /// What the machine's clock shows, right or wrong.
    int64_t Machine() const;
    /// Begins where the machine's clock is. While that one is behind what both showed when somebody played last (0 for
    /// never), the farms go on from there.
    void Begin(int64_t lastNow, int64_t lastMachine);
    /// Both clocks stand still at this moment from now on; only `Step` moves them.
    void Set(int64_t seconds);
    /// Moves the clock forward, whether it stands still or runs.
    void Step(int64_t seconds);

    /// "2024-05-01 10:00:00". `offset` is added to the present.
    std::string Text(int64_t offset = 0) const { return Write(Now() + offset); }
    /// "wednesday"
    std::string DayName() const { return DayName(Now()); }
    static std::string DayName(int64_t seconds);

    static std::string Write(int64_t seconds);
    /// 0 when the text is no such time.
    static int64_t Read(std::string_view text);

private:
    int64_t Ticks() const;

    std::atomic<int64_t> standingAt_{0};  ///< the machine's clock; 0 while it runs
    std::atomic<int64_t> ahead_{0};       ///< of the ticks
};

}  // namespace localserver
