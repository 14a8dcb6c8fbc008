#pragma once
/// A number that keeps its decimal places: 0.25 times 10 is 2.50, and 1.500 has three places. For fees and typed
/// amounts.

#include <concepts>
#include <optional>
#include <string>
#include <string_view>

namespace harvale {

class Decimal {
public:
    Decimal() = default;
    Decimal(std::integral auto value) : units(value) {}
    /// Takes the digits that the number's plain text shows: 7 of a float, 15 of a double. NaN, infinity and numbers
    /// with more than `maxDigits` digits give 0.
    explicit Decimal(float value);
    explicit Decimal(double value);
    /// None for a text that is no plain number ("1e5", "1,5", "-") or has more than `maxDigits` digits.
    static std::optional<Decimal> Parse(std::string_view text);

    int Places() const { return places; }
    std::string Text() const;
    double ToDouble() const;

    /// The product has the decimal places of both factors together. Beyond `maxDigits` digits it loses its last places,
    /// with halves rounded to even. A whole product that 128 bits can't hold becomes the largest number.
    Decimal operator*(Decimal other) const;
    /// The sum has the decimal places of the number with more of them, as far as they fit.
    Decimal operator+(Decimal other) const;
    Decimal operator-(Decimal other) const;
    bool IsBelow(Decimal other) const { return (*this - other).units < 0; }
    bool operator==(const Decimal& other) const = default;  ///< 1.5 and 1.50 differ

    static constexpr int maxDigits = 28;

private:
    static Decimal Largest(bool isNegative);
    static void Align(Decimal& a, Decimal& b);

    __int128 units = 0;  ///< the number without its point
    int places = 0;
};

/// Writes 2.50 as 2.5, rounded to 15 significant digits.
std::string NumberText(Decimal value);

}  // namespace harvale
