// Wells, the lake, solar panels and wind turbines fill over time. Weeds grow whether one likes it or not.

#include "localserver/game/Storage.h"

#include <algorithm>
#include <cmath>

#include "localserver/base/SeedData.h"
#include "localserver/game/CatchUp.h"
#include "localserver/game/Handlers.h"
#include "localserver/game/Heroes.h"
#include "localserver/game/Rules.h"

namespace localserver {
namespace {

constexpr int64_t weedSpots = 14;
constexpr int64_t weedsADay = 2;
constexpr int64_t weedsForReward = 5;

const Json& RuleOf(std::string_view asset) {
    return RuleWhere("storages", "srcAsset", asset);
}

// Makes the record when it is first needed. Production counts from that moment, because Made goes
// back to "_emptySince" while there is no "_countedAt".
Json StorageOf(World& world, Player& player, const std::string& asset) {
    Json storage = player.FindBy("storage", "_asset", asset);
    if (!storage.IsNull()) return storage;
    return player.Add("storage", {{"_asset", asset}, {"_emptySince", world.time.Text()}});
}

struct Help {
    const char* hero;
    double part;
};

/// The hero who speeds up a producer.
Help HelpFor(const Json& rule) {
    return rule["produceAsset"].Text() == "water" ? Help{"wtl", moreWater} : Help{"chi", morePower};
}

/// The rule with a hero's help: a batch takes less time, in whole minutes as clients count it.
Json Quicker(Json rule) {
    // The rule comes in as a copy, so the shared data stays unchanged. With a part of 0.25, a
    // batch of 30 minutes takes 24.
    return rule.Set("produceTime", int64_t(std::lround(rule["produceTime"].Number() / (1 + HelpFor(rule).part))));
}

/// The amount produced since it was last counted. More producers don't produce more: they only hold more.
double Made(const World& world, const Player& player, const Json& storage, const Json& rule) {
    const int64_t since = GameTime::Read(storage[storage.Has("_countedAt") ? "_countedAt" : "_emptySince"].Text());
    // Splits the time into seconds with the hero's help and seconds without, as the two run at
    // different speeds.
    const double helped = double(PoweredSeconds(world, player, HelpFor(rule).hero, since));
    const double alone = double(world.time.Now() - since) - helped;
    // The seconds are divided by a time in minutes here, and the next line divides by the seconds
    // of a minute. An hour alone at 30 minutes a batch is 3600 / 30 / 60 = 2 batches. The helped
    // part uses the rounded time from Quicker, so that it agrees with what the player is shown.
    const double batches = alone / rule["produceTime"].Number() + helped / Quicker(rule)["produceTime"].Number();
    return batches / double(oneMinute) * rule["produceQty"].Number();
}

Amounts CostOfCollecting(const Json& rule, double amount) {
    const Json& settings = SeedData("launch")["settings"];
    const bool isWater = rule["produceAsset"].Text() == "water";
    const Json& config = settings[isWater ? "water_storage_power_config" : "lubricant_power_config"];
    const Json::List& concerned = config["src_asset"].Items();
    const bool isConcerned = std::any_of(concerned.begin(), concerned.end(),
                                         [&](const Json& asset) { return asset.Text() == rule["srcAsset"].Text(); });
    if (!isConcerned || !config["enabled"].Bool()) return {};
    return {{isWater ? "pow" : "gr", amount * config[isWater ? "power_required" : "grease_required"].Number()}};
}

void Fill(World& world, Player& player, Json storage) {
    const Json& rule = RuleOf(storage["_asset"].Text());
    const int64_t producers = PlacedCount(player, storage["_asset"].Text());
    if (producers > 0) {
        const double amount = storage["_amount"].Number() + Made(world, player, storage, rule);
        // Producers add up in what they hold: three with a capacity of 10 stop at 30.
        storage.Set("_amount", std::clamp(amount, 0.0, rule["capacity"].Number() * double(producers)));
    }
    // The time moves on even when no producer stands on the farm. Otherwise one placed later would
    // be credited for the time when there was none.
    player.Save("storage", storage.Set("_countedAt", world.time.Text()));
}

/// The amount that waits in the producers on the farm, with two decimal places.
double AmountIn(const Player& player, const Json& storage) {
    // Keeps floor from losing a hundredth to binary fractions: 0.29 * 100 comes out slightly below
    // 29 and would be shown as 0.28.
    constexpr double rounding = 1e-6;
    const std::string& asset = storage["_asset"].Text();
    // Uses the producers that stand there now, so taking one away lowers the amount at once, even
    // before the next Fill.
    const double capacity = RuleOf(asset)["capacity"].Number() * double(PlacedCount(player, asset));
    return std::floor(std::min(storage["_amount"].Number(), capacity) * 100 + rounding) / 100;
}

}  // namespace

// Reads the amounts as last counted and doesn't fill anything itself, so storage::CatchUp has to
// run first for them to be up to date.
Json::List StoragesOf(World& world, Player& player) {
    Json::List storages;
    for (const Json& rule : SeedData("rules")["storages"].Items()) {
        const std::string& asset = rule["srcAsset"].Text();
        if (PlacedCount(player, asset) == 0) continue;
        const Json storage = StorageOf(world, player, asset);
        // The outer "id" is that of the player's record, while "storage" holds the rule with its
        // own id. The latter is the one that Collect compares.
        storages.push_back({{"id", storage["id"]},
                            {"collectedAmount", AmountIn(player, storage)},
                            {"lastFilledAt", world.time.Text()},
                            {"lastCollectedAt", storage["_emptySince"]},
                            {"player", player.id()},
                            {"storage", HasPower(world, player, HelpFor(rule).hero) ? Quicker(rule) : rule}});
    }
    return storages;
}

// Does nothing for assets that don't produce. A record that exists already keeps its amount and
// times.
void BeginFilling(World& world, Player& player, const std::string& asset) {
    if (!RuleOf(asset).IsNull()) StorageOf(world, player, asset);
}

namespace storage {

void CatchUp(World& world, Player& player) {
    for (const Json& storage : player.All("storage")) {
        // A storage counted at this very time has nothing to add.
        if (storage["_countedAt"].Text() != world.time.Text()) Fill(world, player, storage);
    }
}

HttpReply GetStorages(Call& call) {
    return Success({{"storageCollects", StoragesOf(call.world, call.Me())}});
}

HttpReply Collect(Call& call) {
    for (const Json& rule : SeedData("rules")["storages"].Items()) {
        if (rule["id"].Integer() != call.Integer("storageId")) continue;
        const std::string& asset = rule["srcAsset"].Text();
        Json storage = StorageOf(call.world, call.Me(), asset);
        // Only whole units are collected: 7.86 gives 7. The cost is worked out from the rounded
        // amount too.
        const double amount = std::floor(AmountIn(call.Me(), storage));
        if (amount < 1) return Refused("There is nothing to collect yet.");
        const Amounts cost = CostOfCollecting(rule, amount);
        // The cost comes first: when it can't be paid, the producer stays full.
        if (!call.Me().Spend(cost)) return Refused(call.Me().WhatIsMissing(cost));
        call.Me().Give({{rule["produceAsset"].Text(), amount}});
        // "_countedAt" is left alone, so production goes on from the last count.
        call.Me().Save("storage", storage.Set("_amount", 0).Set("_emptySince", call.world.time.Text()));
        return Success({});
    }
    return Refused("There is no such producer.");
}

namespace {

// Spots are numbered from 1 to 14, and those missing from the list are free.
std::vector<int64_t> FreeSpots(const Json::List& taken) {
    std::vector<int64_t> free;
    for (int64_t spot = 1; spot <= weedSpots; ++spot) {
        const bool isTaken =
            std::any_of(taken.begin(), taken.end(), [spot](const Json& weed) { return weed.Integer() == spot; });
        if (!isTaken) free.push_back(spot);
    }
    return free;
}

/// The player's weeds, with those that have come up on the days since they were last counted.
Json GrownWeeds(World& world, Player& player) {
    Json weeds = player.Only("weeds");
    if (weeds.IsNull()) weeds = player.Add("weeds", {{"weedsCleared", 0}, {"hvxValueRewarded", 0}});
    const int64_t days = (world.time.Now() - GameTime::Read(weeds["lastWeedsPlaced"].Text())) / oneDay;
    // The time of the last count stays as it is, so that parts of a day add up to a whole one over
    // several calls.
    if (days < 1) return weeds;
    Json::List spots = weeds["_spots"].Items();
    // Three days bring 6 weeds. The limit on days keeps the number of rounds small after a long
    // absence, and a full farm ends the loop earlier.
    for (int64_t i = 0; i < std::min(days, weedSpots) * weedsADay; ++i) {
        // Looked up again in each round, since the weed just added has taken a spot; so no spot is
        // drawn twice.
        const std::vector<int64_t> free = FreeSpots(spots);
        if (free.empty()) break;
        spots.emplace_back(free[size_t(world.Roll(0, int64_t(free.size()) - 1))]);
    }
    // Counting starts again from now. After 2 days and 5 hours, 4 weeds come up and the 5 hours
    // are dropped.
    player.Save("weeds", weeds.Set("_spots", spots).Set("lastWeedsPlaced", world.time.Text()));
    return weeds;
}

// Spots 3, 7 and 12 become "3,7,12"; no spots give "".
std::string Joined(const Json::List& spots) {
    std::string text;
    for (const Json& spot : spots) text += (text.empty() ? "" : ",") + spot.Scalar();
    return text;
}

}  // namespace

HttpReply GetWeeds(Call& call) {
    // Looking at the weeds also lets the due ones grow and saves them.
    const Json weeds = GrownWeeds(call.world, call.Me());
    const Json::List& spots = weeds["_spots"].Items();
    return Success({{"id", weeds["id"]},
                    {"weedsPlaced", int64_t(spots.size())},
                    {"weedsCleared", weeds["weedsCleared"]},
                    {"weedsPlacedIds", Joined(spots)},
                    {"hvxValueRewarded", weeds["hvxValueRewarded"]},
                    {"lastWeedsPlaced", weeds["lastWeedsPlaced"]}});
}

HttpReply ClearWeed(Call& call) {
    Json weeds = GrownWeeds(call.world, call.Me());
    Json::List spots = weeds["_spots"].Items();
    const size_t removed =
        std::erase_if(spots, [&](const Json& spot) { return spot.Integer() == call.Integer("weedPlacedId"); });
    // The spot may be empty because the same request came twice. Refusing here keeps the count and
    // the experience from rising again.
    if (removed == 0) return Refused("There is no weed here any more.");
    const int64_t cleared = weeds["weedsCleared"].Integer() + 1;
    call.Me().Save("weeds", weeds.Set("_spots", spots).Set("weedsCleared", cleared));
    call.Me().Reward("weed", "weed");
    // The count is never set back here, so the 5th, 10th and 15th weed bring the prize.
    const bool isRewarded = cleared % weedsForReward == 0;
    const std::string prize = "cos";
    constexpr int64_t prizeAmount = 10;
    if (isRewarded) call.Me().Give({{prize, prizeAmount}});
    // The prize is named in each reply, and "reward" and the amount tell whether it was given this
    // time.
    return Success({{"reward", isRewarded},
                    {"asset_name", call.world.AssetName(prize)},
                    {"asset_id", prize},
                    {"weeds_required", weedsForReward},
                    {"asset_amount", isRewarded ? prizeAmount : 0}});
}

}  // namespace storage
}  // namespace localserver
