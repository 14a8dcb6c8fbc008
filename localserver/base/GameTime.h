#pragma once
/// The server's clock. It follows real time until a test sets or steps it.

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
    /// Stands still at this moment from now on; only `Step` moves it.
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
    std::atomic<int64_t> standingAt_{0};  ///< 0 while the clock runs
    std::atomic<int64_t> ahead_{0};       ///< how far a running clock was stepped
};

}  // namespace localserver
