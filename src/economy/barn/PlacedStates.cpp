#include "economy/barn/PlacedStates.h"

#include "crops_animals/crops/Crop.h"
#include "farm/scene/FarmSetup.h"
#include "production/producers/StorageStructManager.h"
#include "session/AssetIds.h"
#include "session/DetailsOf.h"

namespace harvale {
namespace {

int CountCrops(const std::string& assetId, Crop::State state) {
    if (!FarmSetup::exists()) return 0;
    return int(std::ranges::count_if(FarmSetup::instance()->GetPlacedObjects(), [&](const Ref<GameObject>& object) {
        const Ref<Crop> crop = object ? object->GetComponent<Crop>() : Ref<Crop>();
        return crop && crop->Info().id == assetId && crop->GetState() == state;
    }));
}

}  // namespace

std::vector<Fact> CropsThatWait(const std::string& assetId) {
    constexpr struct {
        Crop::State state;
        const char *pictureOf, *text;
    } waits[] = {{Crop::State::Empty, AssetIds::CROP_LAND_1X1, "WAITING FOR SEED"},
                 {Crop::State::Dry, AssetIds::WATER, "WAITING FOR WATER"},
                 {Crop::State::Ripe, AssetIds::CORN_CROP, "READY FOR HARVEST"}};
    std::vector<Fact> facts;
    for (const auto& wait : waits) {
        const int count = CountCrops(assetId, wait.state);
        if (count > 0) facts.push_back({DetailsOf(wait.pictureOf)->image, wait.text, std::to_string(count)});
    }
    return facts;
}

std::string AlertOf(const std::string& assetId) {
    if (CountCrops(assetId, Crop::State::Ripe) > 0) return "READY TO HARVEST";
    const Ref<StorageStructure> producer = StorageStructManager::FindStructure(assetId);
    if (!producer || !producer->IsFull()) return "";
    const bool isWater = producer->GetStorageCollect()->storage.produceAsset == AssetIds::WATER;
    return isWater ? "WATER OVERFLOW" : "POWER OVERLOAD";
}

}  // namespace harvale
