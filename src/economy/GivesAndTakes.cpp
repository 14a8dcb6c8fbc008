#include "economy/GivesAndTakes.h"

#include "crops_animals/crops/CropRules.h"
#include "crops_animals/sheds/ShedNeeds.h"
#include "production/producers/CollectCost.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"

namespace harvale {
namespace {

Amounts EatenByAnimal(const FeedConfig& rule) {
    Amounts takes;
    for (const FeedData& feed : FeedOfToday(rule)) takes[feed.assetId] += float(feed.count.ToDouble());
    return takes;
}

}  // namespace

bool IsCropLand(std::string_view assetId) {
    return assetId == AssetIds::CROP_LAND_1X1 || assetId == AssetIds::CROP_LAND_1X1_T ||
           assetId == AssetIds::CROP_LAND_4X3 || assetId == AssetIds::SMALL_CROP_LAND;
}

Amounts GetGives(const AssetDetails& asset) {
    Amounts gives;
    if (asset.shedId != 0) {
        if (const FeedConfig* rule = FeedRuleOf(asset.id)) {
            for (const FeedGives& extract : rule->gives) gives.try_emplace(extract.extractId, extract.count);
        }
    } else if (const Maybe<Storage> producer = AllAssetsData::instance()->GetStorageById(asset.id)) {
        gives[producer->produceAsset] = float(producer->capacity);
    } else if (const Maybe<CropRule> tree = FindCropRule(asset.id, "")) {
        gives[tree->produce] = float(tree->amount);
    }
    return gives;
}

Amounts GetTakes(const AssetDetails& asset) {
    if (asset.shedId != 0) {
        const FeedConfig* rule = FeedRuleOf(asset.id);
        return rule ? EatenByAnimal(*rule) : Amounts();
    }
    // A field's rule depends on its seed, which isn't known here: takes corn as the example.
    const std::string seed = IsCropLand(asset.id) ? AssetIds::CORN_SEEDS : "";
    if (const Maybe<CropRule> crop = FindCropRule(asset.id, seed)) return {{AssetIds::WATER, float(crop->water)}};
    const Maybe<Storage> producer = AllAssetsData::instance()->GetStorageById(asset.id);
    const Maybe<CollectCost> cost = producer ? CollectCost::Of(asset.id, producer->capacity) : Maybe<CollectCost>();
    return cost ? Amounts{{cost->assetId, float(cost->amount.ToDouble())}} : Amounts();
}

}  // namespace harvale
