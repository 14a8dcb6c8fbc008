#include "notify_analytics/nudges/FarmChecks.h"

#include <algorithm>

#include "crops_animals/crops/Crop.h"
#include "crops_animals/sheds/AnimalShelter.h"
#include "economy/barn/WaitingObjects.h"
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

Ref<GameObject> FirstThatWaitsFor(WaitsFor what) {
    const std::vector<WaitingObject> waiting = FindWaiting();
    const auto found = std::ranges::find(waiting, what, &WaitingObject::waitsFor);
    return found == waiting.end() ? nullptr : found->object;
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
    return int(Truncate(AllAssetsData::instance()->GetAvailableBal(assetId)));
}

bool AreAnimalsHungry() {
    return bool(AnimalShelter::FindHungry());
}

bool IsCropsGrowing() {
    const auto isGrowing = [](const Ref<GameObject>& object) {
        const Ref<Crop> crop = object ? object->GetComponent<Crop>() : Ref<Crop>();
        return crop && crop->GetState() >= Crop::State::Growing;
    };
    return FarmSetup::exists() && std::ranges::any_of(FarmSetup::instance()->GetPlacedObjects(), isGrowing);
}

Ref<GameObject> IsCropLandReadyForHarvest() {
    return FirstThatWaitsFor(WaitsFor::Harvest);
}

Ref<GameObject> IsCropLandEmpty() {
    return FirstThatWaitsFor(WaitsFor::Seeds);
}

bool IsCropsReadyForGrinding() {
    return IsAnyAtLeast(10);
}

bool IsFeedAvailable() {
    const auto isThere = [](const char* feed) { return AllAssetsData::instance()->GetAvailableBal(feed) > 0; };
    if (isThere(AssetIds::CORN_FEED) && isThere(AssetIds::CARROT_FEED) && isThere(AssetIds::FRUIT_FEED)) return true;
    return !std::ranges::any_of(fieldCrops, isThere) && !std::ranges::any_of(fruits, isThere);
}

/// Counts a large field like twelve small ones, but all its seeds must be of one kind.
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
