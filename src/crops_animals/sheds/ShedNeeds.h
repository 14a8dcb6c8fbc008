#pragma once
/// What the animals of a shed eat today, and what they give for it.
///
///     const OrderedMap<float> needs = GetRequiredFeed(2);      // {{"cof", 12}, {"water", 6}} for six hens
///
/// Animals on the meadow need nothing.

#include <string>
#include <vector>

#include "engine/json/Fields.h"

namespace harvale {

/// By the server's calendar, also when the game has been running since yesterday. Animals eat something else then.
bool IsSunday();

/// By the asset of the feed, in the order in which it was first needed.
OrderedMap<float> GetRequiredFeed(int shedId);
/// The extracts of its healthy animals, each once.
std::vector<std::string> GetExtracts(int shedId);

struct ShedCount {
    int animals = 0, kinds = 0;
    bool isHealthLow = false;  ///< of at least one
};
/// Babies of superheroes live there but don't count.
ShedCount CountAnimals(int shedId);

/// By their assets. Below that many percent they give nothing, and can be restored.
constexpr float lowHealth = 80;
std::vector<std::string> GetLowHealthAnimals(int shedId);

}  // namespace harvale
