#pragma once
/// Numbers as players and the server read them: a point for decimals, whatever the machine's locale says.

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

namespace harvale {

/// Writes a number without grouping and needless zeros. A `float` shows 7 digits and a `double` 15, with an exponent
/// when it is very large or small (1.234568E+07, 1E-05).
std::string NumberText(float value);
std::string NumberText(double value);
std::string NumberText(std::integral auto value) {
    return std::to_string(value);
}

/// Like `NumberText`, but without an exponent, for amounts that people read: 0.00001 stays 0.00001.
std::string PlainNumberText(double value);

/// Writes by a pattern, halves away from zero: "0.##" gives 12.35 for 12.345, "0.00" 1.20, "00" 07, "N2" 1,234.50.
/// `0` is a digit that always shows, `#` one that shows when it is needed, and `,` groups thousands. The pattern may
/// stand in braces: "{0:0.##}".
std::string FormatNumber(double value, std::string_view pattern);

/// Rounds amounts: 0.125 gives 0.12 and 0.375 gives 0.38 with two places.
double RoundHalfEven(double value, int places = 0);
/// Cuts towards zero, as balances are before they are compared: 1.7 gives 1, -0.9 gives 0.
int64_t Truncate(double value);

/// A number such as "12", "-1.5" or "1e5", perhaps with blanks around it. None for anything else ("1,5", "nan", "").
std::optional<double> ParseNumber(std::string_view text);
std::optional<int64_t> ParseInteger64(std::string_view text);

/// A whole number in digits that fits its type, or none.
template <std::integral T = int>
std::optional<T> ParseInteger(std::string_view text) {
    const std::optional<int64_t> value = ParseInteger64(text);
    if (!value || !std::in_range<T>(*value)) return std::nullopt;
    return static_cast<T>(*value);
}

}  // namespace harvale
