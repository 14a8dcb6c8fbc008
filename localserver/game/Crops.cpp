// Sow, water, wait, harvest.

#include <cmath>

#include "localserver/game/Handlers.h"
#include "localserver/game/Heroes.h"
#include "localserver/game/Rules.h"

namespace localserver::crops {
namespace {

/// The asset of the player's own object at that position; "" when there is none.
std::string PlacedAsset(const Player& player, int64_t positionId) {
    const Json position = player.Find("position", positionId);
    return position.IsNull() ? "" : AssetOfKind(position["objId"].Integer());
}

/// Puts a harvest into the barn, and more of it while the superhero "grn" helps.
void BringIn(Call& call, Json& crop, const char* asset, const char* amount) {
    const double more = HasPower(call.world, call.Me(), "grn") ? 1 + moreHarvest : 1;
    crop.Set(amount, int64_t(std::lround(crop[amount].Number() * more)));
    call.Me().Give({{crop[asset].Text(), crop[amount].Number()}});
    call.Me().Reward("harvest", crop[asset].Text(), crop[amount].Number());
}

bool IsRipe(const Json& crop, const World& world) {
    const std::string& ripeAt = crop["completedAt"].Text();
    return !ripeAt.empty() && ripeAt <= world.time.Text();
}

}  // namespace

HttpReply GetLandCrops(Call& call) {
    return Success({{"landCrops", call.Me().All("landCrop")}});
}

HttpReply GetTreeCrops(Call& call) {
    return Success({{"treeCrops", call.Me().All("treeCrop")}});
}

HttpReply SowLand(Call& call) {
    const std::string land = call.Text("landAssetId");
    const std::string seed = call.Text("seedAssetId");
    const int64_t position = call.Integer("positionId");
    const Json& rule = LandCropRule(seed);
    if (PlacedAsset(call.Me(), position) != land || rule.IsNull()) return Refused("There is no field here.");
    if (!CanSow(land, seed)) return Refused("These seeds don't grow on this land.");
    if (!call.Me().FindBy("landCrop", "positionId", position).IsNull()) return Refused("This field is sown already.");
    const Json crop = SownCrop(land, rule, position, call.world.time.Text());
    const Amounts seeds{{seed, crop["seedAmount"].Number()}};
    if (!call.Me().Spend(seeds)) return Refused(call.Me().WhatIsMissing(seeds));
    call.Me().Reward("sow", seed);
    return Success({{"landCrop", call.Me().Add("landCrop", crop)}});
}

HttpReply WaterLand(Call& call) {
    Json crop = call.Me().Find("landCrop", call.Integer("cropId"));
    if (crop.IsNull()) return Refused("Nothing is sown here.");
    if (!crop["wateredAt"].Text().empty()) return Refused("This field is wet enough.");
    WaterCrop(crop, LandCropRule(crop["seedAsset"].Text()), call.world.time.Now());
    const Amounts water{{WaterAssetOf(crop["landAsset"].Text()), crop["waterAmount"].Number()}};
    if (!call.Me().Spend(water)) return Refused(call.Me().WhatIsMissing(water));
    call.Me().Save("landCrop", crop);
    call.Me().Reward("water", "water");
    return Success({{"landCrop", crop}});
}

HttpReply HarvestLand(Call& call) {
    Json crop = call.Me().Find("landCrop", call.Integer("cropId"));
    if (crop.IsNull()) return Refused("There is nothing left to harvest.");
    if (!IsRipe(crop, call.world)) return Refused("This isn't ripe yet.");
    call.Me().Remove("landCrop", crop["id"].Integer());
    BringIn(call, crop, "cropAsset", "cropAmount");
    call.Me().Count("land");
    return Success({{"landCrop", crop}});
}

HttpReply WaterTree(Call& call) {
    const std::string tree = call.Text("treeAssetId");
    const int64_t position = call.Integer("positionId");
    const Json& rule = TreeCropRule(tree);
    if (PlacedAsset(call.Me(), position) != tree || rule.IsNull()) return Refused("There is no such tree here.");
    if (!call.Me().FindBy("treeCrop", "positionId", position).IsNull()) return Refused("This tree has had its water.");
    const Amounts water{{"water", rule["waterRequired"].Number()}};
    if (!call.Me().Spend(water)) return Refused(call.Me().WhatIsMissing(water));
    call.Me().Reward("water", "water");
    return Success({{"treeCrop", call.Me().Add("treeCrop", WateredTree(rule, position, call.world.time.Now()))}});
}

HttpReply HarvestTree(Call& call) {
    Json crop = call.Me().Find("treeCrop", call.Integer("cropId"));
    if (crop.IsNull()) return Refused("There is no fruit left to pick.");
    if (!IsRipe(crop, call.world)) return Refused("This isn't ripe yet.");
    call.Me().Remove("treeCrop", crop["id"].Integer());
    BringIn(call, crop, "fruitAsset", "fruitAmount");
    call.Me().Count("tree");
    return Success({{"treeCrop", crop}});
}

}  // namespace localserver::crops
