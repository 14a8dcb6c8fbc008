#include "core/DurationText.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <limits>

namespace harvale {

DurationParts::DurationParts(Duration length) {
    const int64_t whole = std::max<int64_t>(length.microseconds, 0) / 1'000'000;
    days = whole / 86400;
    hours = int(whole / 3600 % 24);
    minutes = int(whole / 60 % 60);
    seconds = int(whole % 60);
}

DurationParts DurationParts::OfMinutes(double minutes) {
    // Rounds to milliseconds: 59 sixtieths of a minute are 59 s, not 58.999... s.
    constexpr double longest = 1e9 * 60'000;
    const double milliseconds = std::min(std::max(0.0, minutes * 60'000), longest);  // 0 for NaN
    return DurationParts(Duration{std::llround(milliseconds) * 1000});
}

std::string DurationText(const DurationParts& length, const DurationForm& form) {
    constexpr const char *letters[] = {"d", "h", "m", "s"}, *words[] = {" days", " hrs", " mins", " secs"};
    const int64_t amounts[] = {length.days, length.hours, length.minutes, length.seconds};
    const size_t first = std::find_if(amounts, amounts + 4, [](int64_t amount) { return amount > 0; }) - amounts;
    if (first == 4) return "";
    size_t end = first + size_t(form.units[first]);
    if (!form.keepsLastZero && end > first && amounts[end - 1] == 0) --end;
    std::string text;
    for (size_t unit = first; unit < end; ++unit) {
        text += fmt::format("{}{}{}", unit > first ? " " : "", amounts[unit], (form.isInWords ? words : letters)[unit]);
    }
    return text;
}

int WholeUnits(double length) {
    constexpr double largest = std::numeric_limits<int>::max();
    return int(std::clamp(length, -largest, largest));
}

}  // namespace harvale
