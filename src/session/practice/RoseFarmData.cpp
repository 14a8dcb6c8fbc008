#include "session/practice/RoseFarmData.h"

#include "core/HV_Timer.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "server/records/Animals.h"
#include "server/records/Crops.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/KeyedList.h"
#include "session/LoadGameData.h"

namespace harvale {
namespace {

constexpr int minutesToHarvest = 12;

std::vector<AnimalShed> AllSheds() {
    std::vector<AnimalShed> sheds;
    for (const char* name : {"cow", "hen", "horse", "goat", "sheep", "pig", "superhero"})
        sheds.push_back({.id = int(sheds.size()) + 1, .name = name, .enabled = true});
    return sheds;
}

StorageCollect FullStorage(int id, const char* assetId) {
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    const Maybe<Storage> rule = catalogue->GetStorageById(assetId);
    if (!rule) return {.id = id};
    return {
        .id = id, .collectedAmount = float(rule->capacity * catalogue->GetDeployedCount(assetId)), .storage = *rule};
}

}  // namespace

HARVALE_DEFINE_COMPONENT(RoseFarmData, Component, roseFarmJson, noOfCropLandInGrownState)

void RoseFarmData::OnClaimed() {
    ReadDescription();
    farm = DecodeMapping<Farm>(description["farm"]).value_or(Farm());
    owner = DecodeMapping<Owner>(description["owner"]).value_or(Owner());
    lists.playerAssetBal = SharedList<AssetBalance>::Make(Read<PlayerAssets>().balances);
    lists.assetObjPositions = SharedList<ObjPosition>::Make(ReadPositions());
    lists.animalSheds = SharedList<AnimalShed>::Make(AllSheds());
    lists.landCrops = SharedList<LandCrop>::Make(Read<LandCropList>().landCrops);
    lists.treeCrops = SharedList<TreeCrop>::Make(Read<TreeCropList>().treeCrops);
    lists.shRooms = SharedList<ShRoom>::Make(Read<ShRooms>().rooms);
    SetCropLandState();
    FeedCows();
    MakeAnimalsHealthy();
}

void RoseFarmData::ReadDescription() {
    std::string problem;
    const auto document = JsonValue::Parse(ReadFile(roseFarmJson).value_or(""), &problem);
    if (document) description = (*document)["data"];
    if (!description.IsObject()) Log::Error("No practice farm in {}: {}", roseFarmJson, problem);
}

/// Finds the object ids by asset: the server sets them, so the file can't hold them.
std::vector<ObjPosition> RoseFarmData::ReadPositions() const {
    const SharedList<AssetObject> kinds = LoadGameData::instance()->GetAssetObjects();
    std::vector<ObjPosition> positions;
    for (const JsonValue& entry : description["positions"].Items()) {
        ObjPosition position = DecodeMapping<ObjPosition>(entry).value_or(ObjPosition());
        const AssetObject* kind = FindBy(*kinds, &AssetObject::asset, entry["asset"].AsText());
        if (kind) position.objId = kind->id;
        positions.push_back(std::move(position));
    }
    return positions;
}

void RoseFarmData::SetCropLandState() {
    const DateTime now = HV_Timer::instance()->GetCurrentTime();
    for (size_t i = 0; i < lists.landCrops->size(); ++i) {
        LandCrop& crop = (*lists.landCrops)[i];
        const bool isRipe = int(i) < noOfCropLandInGrownState;
        crop.wateredAt = now.Text();
        crop.completedAt = now.AddMinutes(isRipe ? 0 : minutesToHarvest).Text();
    }
}

void RoseFarmData::FeedCows() {
    const std::string now = HV_Timer::instance()->GetCurrentTime().Text();
    lists.animalFeeds->push_back({.id = 1, .createdAt = now, .shed = AssetIds::COW_SHED_ID});
}

void RoseFarmData::MakeAnimalsHealthy() {
    const SharedList<Asset> assets = LoadGameData::instance()->GetGameAssets();
    for (const AssetBalance& held : *lists.playerAssetBal) {
        const Asset* asset = FindBy(*assets, &Asset::id, held.asset.id);
        if (asset && asset->shed != 0 && held.balance != 0) lists.animalHealths->push_back({held.asset.id, 100});
    }
}

StorageData RoseFarmData::GetStorages() const {
    return {{FullStorage(0, AssetIds::LAKE), FullStorage(1, AssetIds::WIND_TURBINE_1KW)}};
}

}  // namespace harvale
