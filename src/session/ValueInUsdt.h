#pragma once
/// What an amount of some currency is worth, by way of as many other currencies as its price takes.

#include <string_view>

namespace harvale {

/// 0 for a currency that leads nowhere: one without a price, or whose prices go round in a circle.
double ValueInUsdt(double amount, std::string_view currency);

}  // namespace harvale
