#include "crops_animals/crops/CropRules.h"

#include "core/ports/ShownFarm.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/KeyedList.h"

namespace harvale {
namespace {

constexpr struct {
    CropType type;
    const char* seedId;
} seeds[] = {{CropType::cornCrop, AssetIds::CORN_SEEDS},
             {CropType::carrotCrop, AssetIds::CARROT_SEEDS},
             {CropType::cornCropT, AssetIds::CORN_SEEDS_T}};

/// Number of plots that a piece of land counts as. A large field is sown at once, but counts as twelve.
int PlotsIn(const std::string& landId) {
    return landId == AssetIds::CROP_LAND_4X3 ? 12 : 1;
}

int WholeSeconds(float hours) {
    return int(hours * 60 * 60);
}

}  // namespace

std::string GetCropId(CropType type) {
    for (const auto& seed : seeds) {
        if (seed.type == type) return seed.seedId;
    }
    return "";
}

CropType CropTypeOf(const std::string& seedId, CropType otherwise) {
    for (const auto& seed : seeds) {
        if (seed.seedId == seedId) return seed.type;
    }
    return otherwise;
}

Maybe<CropRule> FindCropRule(const std::string& plotId, const std::string& seedId) {
    const Shared<LaunchData> launchData = AllAssetsData::instance()->launchData;
    if (!launchData) return {};
    const CropConfig_v2& rules = launchData->cropConfigV2;
    if (seedId.empty()) {
        const TreeCropsConfig* tree = FindBy(rules.treeCrops, &TreeCropsConfig::srcAsset, plotId);
        if (!tree) return {};
        return CropRule{0, tree->waterRequired, WholeSeconds(tree->harvestTime), tree->produceAsset,
                        tree->fruitsProduced};
    }
    const LandCropsConfig* land = FindBy(rules.landCrops, &LandCropsConfig::srcAsset, seedId);
    if (!land) return {};
    const int plots = PlotsIn(plotId);
    return CropRule{land->seedRequired * plots, land->waterRequired * plots, WholeSeconds(land->harvestTime),
                    land->produceAsset, land->cropsProduced};
}

std::string WaterFor(const std::string& plotId) {
    return plotId == AssetIds::CROP_LAND_1X1_T ? AssetIds::WATER_T : AssetIds::WATER;
}

// --- Harvest ---------------------------------------------------------------------------------------------------------

namespace {

struct Produce {
    const char* source;  // a seed or a tree
    const char *name, *id;
};
constexpr Produce produces[] = {
    {AssetIds::APPLE_TREE, "Apple Fruit", AssetIds::APPLE_FRUIT},
    {AssetIds::ORANGE_TREE, "Orange Fruit", AssetIds::ORANGE_FRUIT},
    {AssetIds::BANANA_TREE, "Banana Fruit", AssetIds::BANANA_FRUIT},
    {AssetIds::CORN_SEEDS, "Corn Crops", AssetIds::CORN_CROP},
    {AssetIds::CARROT_SEEDS, "Carrot Crops", AssetIds::CARROT_CROP},
    {AssetIds::CORN_SEEDS_T, "Corn Crops Trail", AssetIds::CORN_CROP_T},
};

/// How much a whole field yields. The server's rules only say it for a field of the usual size.
struct LandYield {
    const char* landId;
    int corn, carrots, cornOnPracticeFarm;
};
constexpr LandYield yields[] = {
    {AssetIds::SMALL_CROP_LAND, 6, 3, 6}, {AssetIds::CROP_LAND_1X1, 12, 5, 5}, {AssetIds::CROP_LAND_4X3, 144, 60, 144}};

int YieldOf(const std::string& plotId, const std::string& seedId) {
    for (const LandYield& land : yields) {
        if (land.landId != plotId) continue;
        if (seedId == AssetIds::CARROT_SEEDS) return land.carrots;
        if (seedId == AssetIds::CORN_SEEDS)
            return shownFarm == FarmType::ROSE_FARM ? land.cornOnPracticeFarm : land.corn;
    }
    const Maybe<CropRule> rule = FindCropRule(plotId, seedId);
    return rule ? rule->amount : 0;
}

}  // namespace

ExpectedHarvest HarvestOf(const std::string& plotId, const std::string& seedId) {
    const std::string& source = seedId.empty() ? plotId : seedId;
    for (const Produce& produce : produces) {
        if (produce.source == source) return {produce.name, produce.id, YieldOf(plotId, seedId)};
    }
    return {};
}

bool CanGrowOn(const std::string& landId, const std::string& seedId) {
    return (landId == AssetIds::CROP_LAND_1X1_T) == (seedId == AssetIds::CORN_SEEDS_T);
}

}  // namespace harvale
