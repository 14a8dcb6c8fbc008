#include "economy/barn/PlacedStates.h"

#include "crops_animals/crops/Crop.h"
#include "farm/scene/FarmSetup.h"
#include "production/producers/StorageStructManager.h"
#include "session/AssetIds.h"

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

std::vector<CropWait> CropsThatWait(const std::string& assetId) {
    std::vector<CropWait> waits{
        {AssetIds::CROP_LAND_1X1, "WAITING FOR SEED", CountCrops(assetId, Crop::State::Empty)},
        {AssetIds::WATER, "WAITING FOR WATER", CountCrops(assetId, Crop::State::Dry)},
        {AssetIds::CORN_CROP, "READY FOR HARVEST", CountCrops(assetId, Crop::State::Ripe)},
    };
    std::erase_if(waits, [](const CropWait& wait) { return wait.count == 0; });
    return waits;
}

std::string AlertOf(const std::string& assetId) {
    if (CountCrops(assetId, Crop::State::Ripe) > 0) return "READY TO HARVEST";
    const Ref<StorageStructure> producer = StorageStructManager::FindStructure(assetId);
    if (!producer || !producer->IsFull()) return "";
    const bool isWater = producer->GetStorageCollect()->storage.produceAsset == AssetIds::WATER;
    return isWater ? "WATER OVERFLOW" : "POWER OVERLOAD";
}

}  // namespace harvale
