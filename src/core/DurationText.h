#pragma once
/// A length of time in days, hours, minutes and seconds, for the texts that players read.
///
///     DurationText(DurationParts::OfMinutes(1500), duration_form::brief);    // "1d 1h"

#include <array>
#include <cstdint>
#include <string>

#include "engine/text/DateTime.h"

namespace harvale {

/// A length of time, split into days, 0 to 23 hours, 0 to 59 minutes and 0 to 59 seconds. All are 0 for a negative
/// length.
struct DurationParts {
    int64_t days = 0;
    int hours = 0, minutes = 0, seconds = 0;

    explicit DurationParts(Duration length);
    static DurationParts OfMinutes(double minutes);
};

/// How a length of time is written, beginning with its largest unit.
struct DurationForm {
    std::array<int, 4> units;  ///< how many units to write if the largest is days, hours, minutes, seconds
    bool keepsLastZero = false;
    bool isInWords = false;
};

namespace duration_form {
constexpr DurationForm words{{2, 2, 1, 0}, false, true};    ///< "1 days 1 hrs", "5 mins"
constexpr DurationForm brief{{2, 2, 1, 1}};                 ///< "1d 1h", "2h", "5m"
constexpr DurationForm briefToSeconds{{2, 2, 2, 1}};        ///< "1d 1h", "2h", "5m 1s"
constexpr DurationForm toMinutes{{3, 2, 2, 1}};             ///< "1d 1h 5m", "5m 1s"
constexpr DurationForm whole{{4, 3, 2, 1}};                 ///< "1d 1h 5m 1s", "1h 5m"
constexpr DurationForm countdown{{4, 3, 2, 1}, true};       ///< "1h 5m 0s"
constexpr DurationForm briefCountdown{{2, 2, 2, 1}, true};  ///< "1d 0h", "5m 0s"
}  // namespace duration_form

/// Returns "" for a length of 0, and for one that is shorter than the form's smallest unit.
std::string DurationText(const DurationParts& length, const DurationForm& form);

/// Rounds towards zero, and limits the result: the seconds since year 1 don't fit into an int.
int WholeUnits(double length);

}  // namespace harvale
