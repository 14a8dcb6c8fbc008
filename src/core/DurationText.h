#pragma once
/// A length of time in days, hours, minutes and seconds, for the texts that players read.
///
///     DurationText(DurationParts::OfMinutes(1500), duration_form::brief);    // "1d 1h"

#include <array>
#include <cstdint>
#include <string>

#include "engine/text/DateTime.h"

namespace harvale {

/// Whole numbers without a sign: 0 to 23 hours, 0 to 59 minutes and seconds. All 0 for nothing and for less.
struct DurationParts {
    int64_t days = 0;
    int hours = 0, minutes = 0, seconds = 0;

    explicit DurationParts(Duration length);
    static DurationParts OfMinutes(double minutes);
};

/// How a length of time is written: from its largest unit on, so many units.
struct DurationForm {
    std::array<int, 4> units;  ///< when the largest one is a day, an hour, a minute, a second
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

/// "" for nothing, and for what is too short for the form.
std::string DurationText(const DurationParts& length, const DurationForm& form);

/// Cut towards zero. The seconds since year 1 fit no integer: what is too much gives the largest one.
int WholeUnits(double length);

}  // namespace harvale
