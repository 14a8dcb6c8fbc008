#include "economy/shop/AssetYield.h"

#include <fmt/format.h>

#include "crops_animals/sheds/ShedNeeds.h"
#include "economy/GivesAndTakes.h"
#include "engine/text/Numbers.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/KeyedList.h"

namespace harvale {
namespace {

/// "" for an unknown asset.
std::string NameOf(const std::string& assetId) {
    const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(assetId);
    return asset ? asset->name : "";
}

AssetYield OfAnimal(const FeedConfig& rule) {
    if (rule.gives.empty()) return {.isKnown = true};
    const FeedGives& first = rule.gives.front();
    return {.yield = NumberText(first.count) + " " + NameOf(first.extractId),
            .requiredTime = fmt::format("{} Day", rule.extractTime),
            .isKnown = true};
}

AssetYield OfProducer(const Storage& rule) {
    const std::string name = NameOf(rule.produceAsset);
    return {.yield = fmt::format("{} {}", rule.produceQty, name),
            .requiredTime = fmt::format("{} Hrs", rule.produceTime / 60),
            .capacity = fmt::format("{} {}", rule.capacity, name),
            .isKnown = true};
}

AssetYield OfLand(const CropConfig_v2& rules) {
    AssetYield land{.yield = "As per seed", .isKnown = true};
    const auto* carrots = FindBy(rules.landCrops, &LandCropsConfig::srcAsset, AssetIds::CARROT_SEEDS);
    const auto* corn = FindBy(rules.landCrops, &LandCropsConfig::srcAsset, AssetIds::CORN_SEEDS);
    if (!carrots || !corn) return land;
    land.requiredTime =
        fmt::format("Carrot: {} hrs\nCorn: {} hrs", NumberText(carrots->harvestTime), NumberText(corn->harvestTime));
    return land;
}

AssetYield OfTree(const CropConfig_v2& rules, const std::string& treeId, const char* fruits) {
    const auto* tree = FindBy(rules.treeCrops, &TreeCropsConfig::srcAsset, treeId);
    if (!tree) return {.isKnown = true};
    return {.yield = fmt::format("{} {}", tree->fruitsProduced, fruits),
            .requiredTime = NumberText(tree->harvestTime) + " Hrs",
            .isKnown = true};
}

}  // namespace

AssetYield AssetYield::Of(const AssetDetails& asset) {
    const CropConfig_v2& crops = AllAssetsData::instance()->launchData->cropConfigV2;
    if (IsCropLand(asset.id)) return OfLand(crops);
    if (asset.id == AssetIds::APPLE_TREE) return OfTree(crops, asset.id, "Apples");
    if (asset.id == AssetIds::BANANA_TREE) return OfTree(crops, asset.id, "Bananas");
    if (asset.id == AssetIds::ORANGE_TREE) return OfTree(crops, asset.id, "Oranges");
    if (asset.category == AssetIds::SUPER_HERO) return {};
    if (const FeedConfig* animal = FeedRuleOf(asset.id)) return OfAnimal(*animal);
    const Maybe<Storage> producer = AllAssetsData::instance()->GetStorageById(asset.id);
    return producer ? OfProducer(*producer) : AssetYield();
}

}  // namespace harvale
