#pragma once
/// A length of time in days, hours, minutes and seconds, for the texts that players read.

#include <cstdint>

#include "engine/text/DateTime.h"

namespace harvale {

/// Whole numbers without a sign: 0 to 23 hours, 0 to 59 minutes and seconds. All 0 for nothing and for less.
struct DurationParts {
    int64_t days = 0;
    int hours = 0, minutes = 0, seconds = 0;

    explicit DurationParts(Duration length);
    static DurationParts OfMinutes(double minutes);
};

/// Cut towards zero. The seconds since year 1 fit no integer: what is too much gives the largest one.
int WholeUnits(double length);

}  // namespace harvale
