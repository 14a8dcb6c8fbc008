#include "notify_analytics/nudges/FarmChecks.h"

#include <algorithm>

#include "crops_animals/crops/Crop.h"
#include "crops_animals/sheds/AnimalShelter.h"
#include "engine/text/Numbers.h"
#include "farm/scene/FarmSetup.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/KeyedList.h"

namespace harvale {
namespace {

constexpr const char* fruits[] = {AssetIds::APPLE_FRUIT, AssetIds::BANANA_FRUIT, AssetIds::ORANGE_FRUIT};
constexpr const char* fieldCrops[] = {AssetIds::CORN_CROP, AssetIds::CARROT_CROP};

bool IsAnyAtLeast(int amount) {
    const auto isThere = [amount](const char* asset) { return WholeAvailable(asset) >= amount; };
    return std::ranges::any_of(fieldCrops, isThere) || std::ranges::any_of(fruits, isThere);
}

template <class Test>
Ref<GameObject> FindCrop(Test test) {
    if (!FarmSetup::exists()) return {};
    for (const Ref<GameObject>& object : FarmSetup::instance()->GetPlacedObjects()) {
        const Ref<Crop> crop = object ? object->GetComponent<Crop>() : Ref<Crop>();
        if (crop && test(*crop)) return object;
    }
    return {};
}

int CountFields(std::initializer_list<const char*> assets) {
    int count = 0;
    for (const char* asset : assets) {
        count += int(AllAssetsData::instance()->GetSpecificAssetsDataOnLand(asset).size());
    }
    return count;
}

}  // namespace

int WholeAvailable(const char* assetId) {
    return int(WholePart(AllAssetsData::instance()->GetAvailableBal(assetId)));
}

bool AreAnimalsHungry() {
    return bool(AnimalShelter::FindHungry());
}

bool IsCropsGrowing() {
    return bool(FindCrop([](const Crop& crop) { return crop.GetState() >= Crop::State::Growing; }));
}

Ref<GameObject> IsCropLandReadyForHarvest() {
    return FindCrop([](const Crop& crop) { return crop.GetState() == Crop::State::Ripe; });
}

Ref<GameObject> IsCropLandEmpty() {
    return FindCrop([](const Crop& crop) { return !crop.isTree && crop.GetState() == Crop::State::Empty; });
}

bool IsCropsReadyForGrinding() {
    return IsAnyAtLeast(10);
}

bool IsFeedAvailable() {
    const auto isThere = [](const char* feed) { return AllAssetsData::instance()->GetAvailableBal(feed) > 0; };
    if (isThere(AssetIds::CORN_FEED) && isThere(AssetIds::CARROT_FEED) && isThere(AssetIds::FRUIT_FEED)) return true;
    return !std::ranges::any_of(fieldCrops, isThere) && !std::ranges::any_of(fruits, isThere);
}

/// A large field takes as many seeds as twelve small ones, all of one kind.
bool isSeedsAvailableForNextDay() {
    constexpr int smallOnesInLarge = 12;
    const auto& rules = AllAssetsData::instance()->launchData->cropConfigV2.landCrops;
    const auto fieldsFor = [&](const char* seeds) {
        const auto* rule = FindBy(rules, &LandCropsConfig::srcAsset, seeds);
        return rule && rule->seedRequired > 0 ? WholeAvailable(seeds) / rule->seedRequired : 0;
    };
    const int corn = fieldsFor(AssetIds::CORN_SEEDS), carrots = fieldsFor(AssetIds::CARROT_SEEDS);
    const int large = CountFields({AssetIds::CROP_LAND_4X3});
    const int small = CountFields({AssetIds::SMALL_CROP_LAND, AssetIds::CROP_LAND_1X1, AssetIds::CROP_LAND_1X1_T});
    return corn / smallOnesInLarge + carrots / smallOnesInLarge >= large &&
           corn + carrots >= small + smallOnesInLarge * large;
}

}  // namespace harvale
