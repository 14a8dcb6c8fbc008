// Crops become feed at a mill; goods become energy and breed feed on the crafting table.

#include <algorithm>
#include <cmath>

#include "localserver/base/SeedData.h"
#include "localserver/game/CatchUp.h"
#include "localserver/game/Handlers.h"
#include "localserver/game/NewAccount.h"
#include "localserver/game/Rules.h"

namespace localserver::mills {
namespace {

// Grinds crops at mills over time and crafts energy and breed feed at once. A grinding order is a
// record of the player who placed it, and holds its planned start and its length; queues, waiting
// times and busy mills are all worked out from these records and the clock. StartGrinding takes
// the payment, pays the mill's owner, stores the order and then counts the owner's busy mills
// anew. CatchUp later hands over the feed of orders whose time is up. Crafting needs no such wait:
// it spends the ingredients, gives the product and records both in one call.
const Json& PowerRules() {
    return SeedData("launch")["settings"]["mill_power_config"];
}

// The planned start already includes the wait in the queue, so only the grinding minutes are
// added: a start at 12:00 with 7 minutes ends at 12:07.
int64_t EndOf(const Json& order) {
    return GameTime::Read(order["_startsAt"].Text()) + order["grindingTime"].Integer() * oneMinute;
}

/// The time when a mill has done the orders of all players; the present when there are none.
int64_t FreeAt(const World& world, const Json::List& orders, const std::string& label) {
    // Starting from the present makes finished orders count for nothing and keeps the result out
    // of the past. With orders ending in 10 and 25 minutes, the mill is free in 25.
    int64_t free = world.time.Now();
    for (const Json& order : orders) {
        if (order["millLabel"].Text() == label) free = std::max(free, EndOf(order));
    }
    return free;
}

/// The orders of all players at this owner's mills.
Json::List OrdersAt(World& world, int64_t owner) {
    // The records belong to the customers, not to the owner, so they have to be searched across
    // all players by the owner's id in the body. Finished orders that haven't been handed over yet
    // are found too; FreeAt passes over them.
    Json::List orders;
    for (const SqlRow& row : world.database.Run(
             "SELECT body FROM records WHERE kind = 'grinding' AND json_extract(body, '$.millOwner') = ?", {owner})) {
        orders.push_back(Json::Parse(row.Text(0)).value_or(Json()));
    }
    return orders;
}

// The first mill has no number: owner 57 has "mill-57", then "mill-57-2". Stored orders refer to
// these labels, so a change of the pattern would cut them off from their mills.
std::string LabelOf(int64_t owner, int64_t number) {
    return "mill-" + std::to_string(owner) + (number == 1 ? "" : "-" + std::to_string(number));
}

/// Minutes until a neighbour's mill is free of his own work, which takes 19 minutes of each hour. 0 for players' mills.
int64_t OwnWorkMinutes(const World& world, int64_t owner) {
    // The owner's id shifts the hour, so neighbours are busy at different times. For owner 3 the
    // shift is 51: at minute 50 the sum is 101, which leaves 41, and the wait is 19 minutes. At 59
    // it is 1.
    const int64_t minute = (world.time.Now() / oneMinute + owner * 17) % 60;
    return IsNeighbour(owner) && minute > 40 ? 60 - minute : 0;
}

/// Each feed mill that the owner has.
Json::List MillsOf(World& world, const Player& owner) {
    const Json::List orders = OrdersAt(world, owner.id());
    Json::List mills;
    // Uses the total, locked mills included, because a busy mill still takes orders into its
    // queue.
    for (int64_t number = 1; number <= int64_t(owner.Total("fm")); ++number) {
        const std::string label = LabelOf(owner.id(), number);
        // Rounds up to whole minutes, so that a new order can't start before the last one ends: 2
        // minutes and 1 second count as 3.
        const int64_t queue = (FreeAt(world, orders, label) - world.time.Now() + oneMinute - 1) / oneMinute;
        mills.push_back({{"millOwnerId", owner.id()},
                         {"millLabel", label},
                         {"waitingTime", std::max(queue, OwnWorkMinutes(world, owner.id()))}});
    }
    return mills;
}

/// Counts the owner's mills that are at work as locked in his balance, where he can see them.
void LockBusyMills(World& world, Player& owner) {
    const double total = owner.Total("fm");
    if (total < 1) return;
    const Json::List orders = OrdersAt(world, owner.id());
    // Counted afresh from the orders each time, so repeated calls give the same result. With three
    // mills and one at work, 2 are available and 1 is locked; the total stays the same.
    double busy = 0;
    for (int64_t number = 1; number <= int64_t(total); ++number) {
        busy += FreeAt(world, orders, LabelOf(owner.id(), number)) > world.time.Now();
    }
    // Writes only when the number has changed.
    if (owner.Available("fm") != total - busy) owner.SetBalance("fm", total - busy, busy);
}

/// False when the owner has too little power: his mills then take no new orders. Neighbours always have enough.
bool HasPower(const Player& owner) {
    // This is a general minimum. What a single order needs is checked apart from it, in GrindFor.
    return IsNeighbour(owner.id()) || owner.Available("pow") >= PowerRules()["min_balance"].Number();
}

// The lists don't match by position: an owner with two mills has one entry in the first and two in
// the second, and may have none in the third. The owner's id in each mill links it to him.
struct Mills {
    Json::List owners;
    Json::List mills;
    Json::List farms;
};

Mills AllMills(World& world) {
    Mills result;
    // Locked mills count here as well, or an owner would vanish from the list while all his mills
    // are at work.
    for (const SqlRow& row :
         world.database.Run("SELECT player FROM balances WHERE asset = 'fm' AND available + locked >= 1")) {
        const Player owner(world, row.Integer(0));
        if (!HasPower(owner)) continue;
        const Json::List mills = MillsOf(world, owner);
        result.mills.insert(result.mills.end(), mills.begin(), mills.end());
        result.owners.push_back(AsNeighbour(owner));
        const Json farm = owner.Only("farm");
        if (!farm.IsNull()) result.farms.push_back(farm);
    }
    return result;
}

void HandOver(Player& player, const Json& order) {
    const std::string& feed = RuleWhere("grindings", "asset", order["cropAsset"].Text())["_feed"].Text();
    // The order is removed as the feed is given, so the next CatchUp can't hand it over again. One
    // crop makes one feed.
    player.Remove("grinding", order["id"].Integer());
    player.Give({{feed, order["cropAmount"].Number()}});
    player.Reward("grind", feed, order["cropAmount"].Number());
}

/// The order as the player sees it at this moment.
Json OrderNow(const World& world, const Json& order) {
    // The stored status stays "requested"; what the player sees follows from the clock. An order
    // that starts in 90 seconds shows a wait of 2 minutes and no start time. Once the wait is 0,
    // it is in progress.
    Json shown = Shown(order);
    const int64_t starts = GameTime::Read(order["_startsAt"].Text());
    const int64_t wait = std::max<int64_t>(0, (starts - world.time.Now() + oneMinute - 1) / oneMinute);
    shown.Set("startedAt", wait > 0 ? "" : order["_startsAt"].Text()).Set("waitingTime", wait);
    shown.Set("status", wait > 0 ? "requested" : "in-progress");
    return shown.Set("currentTime", world.time.Text());
}

}  // namespace

// Serves the player in both roles: as a customer he gets his finished feed, and as an owner he
// gets back mills that have become free. The second part is needed because an order's end triggers
// nothing by itself.
void CatchUp(World& world, Player& player) {
    for (const Json& order : player.All("grinding")) {
        if (EndOf(order) <= world.time.Now()) HandOver(player, order);
    }
    LockBusyMills(world, player);
}

HttpReply GetMills(Call& call) {
    const Mills mills = AllMills(call.world);
    return Success({{"owners", mills.owners}, {"mills", mills.mills}, {"ownersFarmName", mills.farms}});
}

namespace {

// Builds the whole list anew, so the waiting time is current. Null when the label is unknown or
// the owner's power has meanwhile fallen below the minimum.
Json MillByLabel(Call& call, const std::string& label) {
    for (const Json& mill : AllMills(call.world).mills) {
        if (mill["millLabel"].Text() == label) return mill;
    }
    return Json();
}

/// Pays the owner of the mill, and takes the power from him unless he is a neighbour. False when he has too little.
bool GrindFor(Player& owner, const Json& rule, double amount) {
    // Power is set per crop: at 0.5 each, 20 crops take 10. For neighbours Spend isn't even
    // called. An owner who can't supply the power isn't paid.
    const double power = PowerRules()["power_required"][rule["asset"].Text()].Number() * amount;
    if (!IsNeighbour(owner.id()) && !owner.Spend({{"pow", power}})) return false;
    owner.Give({{"hvx", rule["grindingFeePerCrop"].Number() * amount}});
    return true;
}

Json NewOrder(Call& call, const Json& rule, const Json& mill, double amount) {
    const std::string now = call.world.time.Text();
    const int64_t owner = mill["millOwnerId"].Integer();
    // The grinding time is rounded up to whole minutes and is at least 1, as EndOf reads it as an
    // integer. Twelve crops at 0.4 minutes take 4.8, so 5; behind a wait of 5 minutes, the order
    // ends 10 minutes from now.
    return {{"createdAt", now},
            {"updatedAt", now},
            {"millLabel", mill["millLabel"]},
            {"cropAmount", amount},
            {"fee", rule["grindingFeePerCrop"].Number() * amount},
            {"grindingTime", std::max(1.0, std::ceil(rule["grindingTimePerCrop"].Number() * amount))},
            {"requestedAt", now},
            {"endedAt", ""},
            {"status", "requested"},
            {"cropAsset", rule["asset"]},
            {"millOwner", owner},
            {"millOwnerName", Player(call.world, owner).Account()["first_name"]},
            {"_startsAt", call.world.time.Text(mill["waitingTime"].Integer() * oneMinute)}};
}

}  // namespace

HttpReply StartGrinding(Call& call) {
    const Json& rule = RuleWhere("grindings", "asset", call.Text("cropAssetId"));
    const double amount = double(call.Integer("cropAmount"));
    if (rule.IsNull()) return Refused("The mill can't grind this.");
    if (amount < 1) return Refused("How much shall the mill grind?");
    const Json mill = MillByLabel(call, call.Text("millLabel"));
    if (mill.IsNull()) return Refused("This mill is closed. Please choose another one.");
    // The fee uses the same formula as in GrindFor and NewOrder. All three must change together,
    // or the player would pay something other than the owner receives and the order shows.
    const Amounts cost{{rule["asset"].Text(), amount}, {"hvx", rule["grindingFeePerCrop"].Number() * amount}};
    if (!call.Me().Spend(cost)) return Refused(call.Me().WhatIsMissing(cost));
    Player owner(call.world, mill["millOwnerId"].Integer());
    if (!GrindFor(owner, rule, amount)) return Refused("This mill is short of power. Please choose another one.");
    const Json order = call.Me().Add("grinding", NewOrder(call, rule, mill, amount));
    // Has to follow Add, because the busy mills are counted from the stored orders.
    LockBusyMills(call.world, owner);
    call.Me().Count("grinding");
    return Success(OrderNow(call.world, order));
}

HttpReply GetGrindings(Call& call) {
    Json::List orders;
    for (const Json& order : call.Me().All("grinding")) orders.push_back(OrderNow(call.world, order));
    return Success({{"cropGrindings", orders}});
}

HttpReply GetEnergyRecipe(Call& call) {
    return Success(call.world.Filled(SeedData("rules")["energyRecipe"]));
}

namespace {

/// What the chosen ingredient of a recipe's list costs; nothing when the list doesn't have it.
Amounts Ingredient(const Json& list, const std::string& asset, double quantity) {
    // An empty result tells the caller that the choice isn't allowed. A quantity of 0 still gives
    // an entry, with the amount 0.
    const Json& item = list.ItemWhere("asset", asset);
    return item.IsNull() ? Amounts() : Amounts{{asset, item["qty"].Number() * quantity}};
}

// Takes every item of the list, as these leave the player no choice. The quantity counts recipes:
// batches for energy, single units for breed feed.
Amounts DefaultIngredients(const Json& recipe, double quantity) {
    Amounts cost;
    for (const Json& item : recipe["recipeDefaultAssets"].Items()) {
        cost.emplace_back(item["asset"].Text(), item["qty"].Number() * quantity);
    }
    return cost;
}

Json CraftedRecord(const Amounts& cost, const std::string& asset, double quantity) {
    Json::List assets;
    for (const auto& [used, amount] : cost) {
        // The record keeps whole numbers: 2.5 spent is noted as 2, though the balance was charged
        // the exact amount.
        assets.push_back({{"amount", int64_t(amount)}, {"type", "taken"}, {"asset_id", used}});
    }
    assets.push_back({{"amount", int64_t(quantity)}, {"type", "given"}, {"asset_id", asset}});
    return {{"status", "completed"}, {"assets", assets}};
}

}  // namespace

/// Crafts energy. The recipe is for 10 units, and a rest below 10 costs nothing. That of breed feed is for one unit.
HttpReply CraftEnergy(Call& call) {
    constexpr int64_t batch = 10;
    const Json& recipe = SeedData("rules")["energyRecipe"];
    const double quantity = double(call.Integer("totalProMixQuantity"));
    // Integer division drops the rest: 37 energy costs 3 batches, yet the player receives all 37.
    const int64_t wholeBatches = call.Integer("totalProMixQuantity") / batch;
    const auto batches = double(wholeBatches);
    const Amounts pro = Ingredient(recipe["recipeProAssets"], call.Text("recipeProAsset"), batches);
    const Amounts normal = Ingredient(recipe["recipeNormalAssets"], call.Text("recipeNormalAsset"), batches);
    if (pro.empty() || normal.empty()) return Refused("This isn't how energy is made.");
    // Also stops negative quantities, which would turn the costs negative.
    if (batches < 1) return Refused("Make at least 10 energy at once.");
    // Everything goes into one list, so a single Spend covers the recipe and the same list serves
    // the message about what is missing and the record.
    Amounts cost = DefaultIngredients(recipe, batches);
    cost.push_back(pro[0]);
    cost.push_back(normal[0]);
    if (!call.Me().Spend(cost)) return Refused(call.Me().WhatIsMissing(cost));
    call.Me().Give({{"en", quantity}});
    call.Me().Reward("craft", "en", quantity);
    return Success({{"proMix", call.Me().Add("crafting", CraftedRecord(cost, "en", quantity))}});
}

HttpReply CraftBreedFeed(Call& call) {
    const Json& recipe = SeedData("rules")["breedFeedRecipe"];
    const double quantity = double(call.Integer("totalBreedFeed"));
    const Amounts pro = Ingredient(recipe["recipeProAssets"], call.Text("recipeProAsset"), quantity);
    // Here a quantity below 1 and an unknown ingredient share one refusal, before anything is
    // spent.
    if (quantity < 1 || pro.empty()) return Refused("This isn't how breed feed is made.");
    Amounts cost = DefaultIngredients(recipe, quantity);
    cost.push_back(pro[0]);
    if (!call.Me().Spend(cost)) return Refused(call.Me().WhatIsMissing(cost));
    call.Me().Give({{"sbf", quantity}});
    call.Me().Reward("craft", "sbf", quantity);
    return Success({{"breedFeed", call.Me().Add("crafting", CraftedRecord(cost, "sbf", quantity))}});
}

}  // namespace localserver::mills
