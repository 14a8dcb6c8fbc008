#include "engine/text/Numbers.h"

#include <algorithm>
#include <cfenv>
#include <charconv>
#include <cmath>

#include "engine/text/Text.h"

namespace harvale {
namespace {

std::string UnusualText(double value) {
    if (std::isnan(value)) return "NaN";
    return value > 0 ? "Infinity" : "-Infinity";
}

std::string GeneralText(double value, int digits) {
    if (!std::isfinite(value)) return UnusualText(value);
    if (value == 0) return "0";  // negative zero too
    char text[32];
    const auto end = std::to_chars(text, text + sizeof text, value, std::chars_format::general, digits).ptr;
    std::replace(text, end, 'e', 'E');
    return {text, end};
}

/// The decimal digits that a person would write down for a number: 0.0125 is 125 with the point before its first digit
/// moved one to the left. 15 digits hide what binary fractions add, so 1.005 rounds up as it reads.
struct Digits {
    char digit[16];
    int count = 15;
    int beforePoint;  ///< digits before the point; below 0: zeros that follow the point

    explicit Digits(double magnitude) {
        char text[32];
        const auto end = std::to_chars(text, text + sizeof text, magnitude, std::chars_format::scientific, 14).ptr;
        digit[0] = text[0];
        std::copy(text + 2, text + 16, digit + 1);
        const char* exponent = text + 17 + (text[17] == '+');
        std::from_chars(exponent, end, beforePoint);
        ++beforePoint;
    }

    /// The digit at a place: 0 is the first after the point, -1 the ones.
    char At(int place) const {
        const int index = beforePoint + place;
        return index < 0 || index >= count ? '0' : digit[index];
    }

    void RoundTo(int places) {
        const int kept = beforePoint + places;
        if (kept >= count) return;
        const bool goesUp = kept >= 0 && digit[kept] >= '5';
        count = std::max(kept, 0);
        if (goesUp) RaiseLast();
    }

    void RaiseLast() {
        int last = count - 1;
        while (last >= 0 && digit[last] == '9') --last;
        if (last >= 0) {
            ++digit[last];
            count = last + 1;
            return;
        }
        digit[0] = '1';
        count = 1;
        ++beforePoint;
    }

    bool IsZero() const {
        return std::all_of(digit, digit + count, [](char c) { return c == '0'; });
    }
};

struct NumberPattern {
    int wholeDigits = 0;   ///< fewest digits before the point
    int neededPlaces = 0;  ///< decimal places that are always shown
    int places = 0;        ///< most decimal places
    bool isGrouped = false;
};

std::string_view WithoutBraces(std::string_view pattern) {
    if (!pattern.starts_with("{0:") || !pattern.ends_with('}')) return pattern;
    return pattern.substr(3, pattern.size() - 4);
}

NumberPattern ReadPattern(std::string_view text) {
    if (text.starts_with('N')) {
        const int places = ParseInteger(text.substr(1)).value_or(2);
        return {1, places, places, true};
    }
    NumberPattern pattern;
    bool isBehindPoint = false;
    for (const char c : text) {
        if (c == '.') isBehindPoint = true;
        if (c == ',') pattern.isGrouped = true;
        if (c == '0' && !isBehindPoint) ++pattern.wholeDigits;
        if ((c == '0' || c == '#') && isBehindPoint) ++pattern.places;
        if (c == '0' && isBehindPoint) pattern.neededPlaces = pattern.places;
    }
    return pattern;
}

void WriteInteger(std::string& text, const Digits& digits, const NumberPattern& pattern) {
    for (int left = std::max(pattern.wholeDigits, digits.beforePoint); left > 0; --left) {
        text += digits.At(-left);
        if (pattern.isGrouped && left > 1 && left % 3 == 1) text += ',';
    }
}

void WritePlaces(std::string& text, const Digits& digits, const NumberPattern& pattern) {
    int shown = pattern.places;
    while (shown > pattern.neededPlaces && digits.At(shown - 1) == '0') --shown;
    if (shown > 0) text += '.';
    for (int place = 0; place < shown; ++place) text += digits.At(place);
}

}  // namespace

std::string NumberText(float value) {
    return GeneralText(value, 7);
}
std::string NumberText(double value) {
    return GeneralText(value, 15);
}
std::string PlainNumberText(double value) {
    return FormatNumber(value, "0.####################");
}

std::string FormatNumber(double value, std::string_view pattern) {
    if (!std::isfinite(value)) return UnusualText(value);
    const NumberPattern form = ReadPattern(WithoutBraces(pattern));
    Digits digits(std::abs(value));
    digits.RoundTo(form.places);
    std::string text;
    if (value < 0 && !digits.IsZero()) text += '-';
    WriteInteger(text, digits, form);
    WritePlaces(text, digits, form);
    return text;
}

double RoundHalfEven(double value, int places) {
    const double scale = std::pow(10.0, places);
    const double scaled = value * scale;
    // Beyond 2^52 a double has no fraction left.
    if (!(std::abs(scaled) < 4503599627370496.0)) return value;
    return std::nearbyint(scaled) / scale;
}

int64_t Truncate(double value) {
    constexpr double limit = 9223372036854775808.0;
    if (std::isnan(value)) return 0;
    if (value >= limit) return INT64_MAX;
    if (value <= -limit) return INT64_MIN;
    return static_cast<int64_t>(value);
}

namespace {

template <class T>
std::optional<T> ParseAll(std::string_view text) {
    text = Trim(text);
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    T value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return value;
}

}  // namespace

std::optional<double> ParseNumber(std::string_view text) {
    const std::optional<double> value = ParseAll<double>(text);
    return value && std::isfinite(*value) ? value : std::nullopt;
}

std::optional<int64_t> ParseInteger64(std::string_view text) {
    return ParseAll<int64_t>(text);
}

}  // namespace harvale
