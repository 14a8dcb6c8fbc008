#pragma once

#include <string>
#include <string_view>

namespace harvale {

/// An amount of money as players read it: PriceText(12.345, "usdt", "0.##") gives "12.35 USDT". For the patterns see
/// `FormatNumber`.
std::string PriceText(double amount, std::string_view currency, std::string_view pattern = "0.##");

}  // namespace harvale
