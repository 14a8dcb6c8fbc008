#pragma once
/// What animals eat today, and what they give for it: one kind, or all of a shed.
///
///     const ShedNeeds hens = ShedNeeds::Of(2);
///     for (const auto& [assetId, amount] : hens.feed) ...      // 12 corn feed, 6 water
///
/// Animals on the meadow need nothing.

#include <string>
#include <vector>

#include "engine/json/Fields.h"

namespace harvale {

struct FeedConfig;
struct FeedData;

/// True on Sundays, when animals eat something else. Uses the server's calendar, also when the game has been running
/// since yesterday.
bool IsSunday();

/// How one kind of animal is fed; null for what is no animal.
const FeedConfig* FeedRuleOf(std::string_view animalId);
/// What one animal eats. In the tutorial every day is the same.
const std::vector<FeedData>& FeedOfToday(const FeedConfig& rule);

/// Animals with a lower health, in percent, give nothing and can be restored.
constexpr float lowHealth = 80;

struct ShedNeeds {
    std::vector<std::string> atHome;    ///< the kinds that don't graze
    OrderedMap<Decimal> feed;           ///< needed amounts by asset id, in the order of the animals
    bool isFeedThere = true;            ///< the player can spend all of `feed`
    std::vector<std::string> extracts;  ///< goods that the healthy animals give, each listed once
    // Babies of superheroes live there but don't count.
    int animals = 0, kinds = 0;
    bool isHealthLow = false;  ///< at least one kind of animals is weak

    static ShedNeeds Of(int shedId);
};

OrderedMap<Decimal> GetRequiredFeed(int shedId);
/// Ids of the weak kinds, babies of superheroes included.
std::vector<std::string> GetLowHealthAnimals(int shedId);
/// Minutes until the animals of a shed get hungry again; 0 or less when they are, and for a shed that was never fed.
int MinutesToNextFeeding(int shedId);

}  // namespace harvale
