// Crops become feed at a mill; goods become energy and breed feed on the crafting table.

#include <algorithm>
#include <cmath>

#include "localserver/base/SeedData.h"
#include "localserver/game/Handlers.h"
#include "localserver/game/PassTime.h"
#include "localserver/game/Rules.h"

namespace localserver::mills {
namespace {

constexpr int64_t kMillsOnOffer = 4;

int64_t EndOf(const Json& order) {
    return GameTime::Read(order["_startsAt"].Text()) + order["grindingTime"].Integer() * kMinute;
}

/// Minutes until the player's own orders at that mill are done.
int64_t QueueAt(const World& world, const Player& player, const std::string& label) {
    int64_t free = world.time.Now();
    for (const Json& order : player.All("grinding")) {
        if (order["millLabel"].Text() == label) free = std::max(free, EndOf(order));
    }
    return (free - world.time.Now() + kMinute - 1) / kMinute;
}

/// The mill of `owner`. Neighbours' mills are busy from time to time.
Json MillOf(const World& world, const Player& player, int64_t owner) {
    constexpr int64_t kBusyMinutes = 20;
    const bool isOwn = owner == player.id();
    const int64_t busy = isOwn ? 0 : (world.time.Now() / kMinute + owner * 17) % 60 - 60 + kBusyMinutes;
    const std::string label = "mill-" + std::to_string(owner);
    return {
        {"millOwnerId", owner}, {"millLabel", label}, {"waitingTime", std::max(busy, QueueAt(world, player, label))}};
}

struct Mills {
    Json::List owners;
    Json::List mills;
    Json::List farms;
};

Mills MillsFor(Call& call) {
    Mills result;
    for (const SqlRow& row :
         call.world.database.Run("SELECT id FROM accounts WHERE id <= ? OR id = ?", {kMillsOnOffer, call.Me().id()})) {
        const Player owner(call.world, row.Integer(0));
        const bool isOwn = owner.id() == call.Me().id();
        if (isOwn && owner.Total("fm") < 1) continue;
        result.mills.push_back(MillOf(call.world, call.Me(), owner.id()));
        result.farms.push_back(owner.Only("farm"));
        result.owners.push_back(AsNeighbour(owner));
    }
    std::erase_if(result.farms, [](const Json& farm) { return farm.IsNull(); });
    return result;
}

void HandOver(Player& player, const Json& order) {
    const std::string& feed = RuleWhere("grindings", "asset", order["cropAsset"].Text())["_feed"].Text();
    player.Remove("grinding", order["id"].Integer());
    player.Give({{feed, order["cropAmount"].Number()}});
    player.Reward("grind", feed, order["cropAmount"].Number());
}

/// The order as the player sees it at this moment.
Json OrderNow(const World& world, const Json& order) {
    Json shown = Shown(order);
    const int64_t starts = GameTime::Read(order["_startsAt"].Text());
    const int64_t wait = std::max<int64_t>(0, (starts - world.time.Now() + kMinute - 1) / kMinute);
    shown.Set("startedAt", wait > 0 ? "" : order["_startsAt"].Text()).Set("waitingTime", wait);
    shown.Set("status", wait > 0 ? "requested" : "in-progress");
    return shown.Set("currentTime", world.time.Text());
}

}  // namespace

void PassTime(World& world, Player& player) {
    for (const Json& order : player.All("grinding")) {
        if (EndOf(order) <= world.time.Now()) HandOver(player, order);
    }
}

HttpReply GetMills(Call& call) {
    const Mills mills = MillsFor(call);
    return Success({{"owners", mills.owners}, {"mills", mills.mills}, {"ownersFarmName", mills.farms}});
}

namespace {

Json MillByLabel(Call& call, const std::string& label) {
    for (const Json& mill : MillsFor(call).mills) {
        if (mill["millLabel"].Text() == label) return mill;
    }
    return Json();
}

/// Who has a mill gives power as well.
Amounts CostOfGrinding(const Player& player, const Json& rule, double amount) {
    const std::string& crop = rule["asset"].Text();
    const Json& power = SeedData("launch")["settings"]["mill_power_config"]["power_required"][crop];
    Amounts cost{{crop, amount}, {"hvx", rule["grindingFeePerCrop"].Number() * amount}};
    if (player.Available("fm") > 0) cost.emplace_back("pow", power.Number() * amount);
    return cost;
}

Json NewOrder(Call& call, const Json& rule, const Json& mill, double amount) {
    const std::string now = call.world.time.Text();
    const int64_t owner = mill["millOwnerId"].Integer();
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
            {"_startsAt", call.world.time.Text(mill["waitingTime"].Integer() * kMinute)}};
}

}  // namespace

HttpReply StartGrinding(Call& call) {
    const Json& rule = RuleWhere("grindings", "asset", call.Text("cropAssetId"));
    const double amount = double(call.Integer("cropAmount"));
    if (rule.IsNull()) return Refused("The mill can't grind this.");
    if (amount < 1) return Refused("How much shall the mill grind?");
    const Json mill = MillByLabel(call, call.Text("millLabel"));
    if (mill.IsNull()) return Refused("This mill is closed. Please choose another one.");
    const Amounts cost = CostOfGrinding(call.Me(), rule, amount);
    if (!call.Me().Spend(cost)) return Refused(call.Me().WhatIsMissing(cost));
    call.Me().Count("grinding");
    return Success(OrderNow(call.world, call.Me().Add("grinding", NewOrder(call, rule, mill, amount))));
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
    const Json& item = list.ItemWhere("asset", asset);
    return item.IsNull() ? Amounts() : Amounts{{asset, item["qty"].Number() * quantity}};
}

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
        assets.push_back({{"amount", int64_t(amount)}, {"type", "taken"}, {"asset_id", used}});
    }
    assets.push_back({{"amount", int64_t(quantity)}, {"type", "given"}, {"asset_id", asset}});
    return {{"status", "completed"}, {"assets", assets}};
}

}  // namespace

/// Its recipe tells what ten units take, and whole tens are paid for. That of breed feed tells what one takes.
HttpReply CraftEnergy(Call& call) {
    constexpr int64_t kBatch = 10;
    const Json& recipe = SeedData("rules")["energyRecipe"];
    const double quantity = double(call.Integer("totalProMixQuantity"));
    const double batches = double(call.Integer("totalProMixQuantity") / kBatch);
    const Amounts pro = Ingredient(recipe["recipeProAssets"], call.Text("recipeProAsset"), batches);
    const Amounts normal = Ingredient(recipe["recipeNormalAssets"], call.Text("recipeNormalAsset"), batches);
    if (pro.empty() || normal.empty()) return Refused("This isn't how energy is made.");
    if (batches < 1) return Refused("Energy is made from 10 units on.");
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
    if (quantity < 1 || pro.empty()) return Refused("This isn't how breed feed is made.");
    Amounts cost = DefaultIngredients(recipe, quantity);
    cost.push_back(pro[0]);
    if (!call.Me().Spend(cost)) return Refused(call.Me().WhatIsMissing(cost));
    call.Me().Give({{"sbf", quantity}});
    call.Me().Reward("craft", "sbf", quantity);
    return Success({{"breedFeed", call.Me().Add("crafting", CraftedRecord(cost, "sbf", quantity))}});
}

}  // namespace localserver::mills
