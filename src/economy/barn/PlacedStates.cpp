#include "economy/barn/PlacedStates.h"

#include <algorithm>

#include "economy/barn/WaitingObjects.h"
#include "production/producers/StorageStructManager.h"
#include "session/AssetIds.h"
#include "session/DetailsOf.h"

namespace harvale {
namespace {

int CountOf(const std::string& assetId, WaitsFor what) {
    return int(std::ranges::count_if(FindWaiting(), [&](const WaitingObject& waiting) {
        return waiting.waitsFor == what && waiting.object->GetComponent<PlacedAsset>()->info.id == assetId;
    }));
}

}  // namespace

std::vector<Fact> CropsThatWait(const std::string& assetId) {
    constexpr struct {
        WaitsFor what;
        const char *pictureOf, *text;
    } waits[] = {{WaitsFor::Seeds, AssetIds::CROP_LAND_1X1, "WAITING FOR SEED"},
                 {WaitsFor::Water, AssetIds::WATER, "WAITING FOR WATER"},
                 {WaitsFor::Harvest, AssetIds::CORN_CROP, "READY FOR HARVEST"}};
    std::vector<Fact> facts;
    for (const auto& wait : waits) {
        const int count = CountOf(assetId, wait.what);
        if (count > 0) facts.push_back({DetailsOf(wait.pictureOf)->image, wait.text, std::to_string(count)});
    }
    return facts;
}

std::string AlertOf(const std::string& assetId) {
    if (CountOf(assetId, WaitsFor::Harvest) > 0) return "READY TO HARVEST";
    const Ref<StorageStructure> producer = StorageStructManager::FindStructure(assetId);
    if (!producer || !producer->IsFull()) return "";
    const bool isWater = producer->GetStorageCollect()->storage.produceAsset == AssetIds::WATER;
    return isWater ? "WATER OVERFLOW" : "POWER OVERLOAD";
}

}  // namespace harvale
