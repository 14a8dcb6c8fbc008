#pragma once
/// Converts an amount of some currency to USDT, by way of other currencies where its price needs them.

#include <string_view>

namespace harvale {

/// Returns 0 when the prices don't lead to USDT: one is missing, or they go round in a circle.
double ValueInUsdt(double amount, std::string_view currency);

}  // namespace harvale
