#pragma once
/// What a superhero who lives in a room does for the farm.

#include <string_view>

namespace harvale {

/// "Boost power production"; "" for those without a power.
std::string_view ShortPowerText(std::string_view heroId);
/// "Boost power production by 15%."
std::string_view LongPowerText(std::string_view heroId);

}  // namespace harvale
