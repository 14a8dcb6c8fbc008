#pragma once
/// A date with its time of day, in the server's zone (GMT), to the microsecond. Written and read in the "en-US" form.

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace harvale {

/// The time between two dates.
struct Duration {
    int64_t microseconds = 0;

    constexpr double Seconds() const { return double(microseconds) / 1e6; }
    constexpr double Minutes() const { return double(microseconds) / 60e6; }
    constexpr double Hours() const { return double(microseconds) / 3600e6; }
    constexpr double Days() const { return double(microseconds) / 86400e6; }
    auto operator<=>(const Duration&) const = default;
};

/// Forms for `DateTime::Text`.
namespace date_form {
constexpr std::string_view general = "M/d/yyyy h:mm:ss tt";         ///< 5/1/2024 10:20:30 AM
constexpr std::string_view shortDate = "M/d/yyyy";                  ///< 5/1/2024
constexpr std::string_view longDate = "dddd, MMMM d, yyyy";         ///< Wednesday, May 1, 2024
constexpr std::string_view longTime = "h:mm:ss tt";                 ///< 10:20:30 AM
constexpr std::string_view server = "yyyy-MM-dd HH:mm:ss";          ///< 2024-05-01 10:20:30
constexpr std::string_view iso8601 = "yyyy-MM-ddTHH:mm:ss.FFFFFF";  ///< 2024-05-01T10:20:30.5
}  // namespace date_form

class DateTime {
public:
    /// The first moment of year 1, which also stands for an unreadable date.
    constexpr DateTime() = default;
    /// Numbers outside the calendar (a 31 April) are a mistake of the caller and give the earliest date.
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
    static DateTime FromUnixMilliseconds(int64_t milliseconds);

    /// Reads what servers and stored texts hold: dates in the forms above, with or without a time, and month names. A
    /// zone ("Z", "+02:00") converts to GMT. Anything else gives the earliest date.
    static DateTime Parse(std::string_view text);
    /// Reads "yyyy-MM-dd HH:mm:ss" and nothing else.
    static std::optional<DateTime> ParseExact(std::string_view text);

    bool IsEarliest() const { return microseconds == 0; }
    int Year() const;
    int Month() const;
    int Day() const;
    int Weekday() const;  ///< 0 is Sunday
    int Hour() const;
    int Minute() const;
    int Second() const;
    DateTime StartOfDay() const;
    int64_t UnixMilliseconds() const;
    int64_t UnixSeconds() const;

    /// Writes the date by a pattern of d, dd, ddd, dddd, M to MMMM, y, yy, yyyy, H, HH, h, hh, m, mm, s, ss, tt, f (a
    /// digit of the fraction) and F (the same, without zeros at the end). Other letters and signs are copied.
    std::string Text(std::string_view pattern = date_form::general) const;

    /// Dates before year 1 or after 9999 become the first or last possible one.
    DateTime AddSeconds(double seconds) const;
    DateTime AddMinutes(double minutes) const { return AddSeconds(minutes * 60); }
    DateTime AddHours(double hours) const { return AddSeconds(hours * 3600); }
    DateTime AddDays(double days) const { return AddSeconds(days * 86400); }
    Duration operator-(DateTime earlier) const { return {microseconds - earlier.microseconds}; }
    auto operator<=>(const DateTime&) const = default;

private:
    static DateTime At(int64_t microseconds);
    int64_t microseconds = 0;  ///< since the start of year 1
};

}  // namespace harvale
