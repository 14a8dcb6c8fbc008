// The catalogue's lists of what stands and lives on the player's farm, or on the practice farm.

#include <set>

#include "server/records/Animals.h"
#include "server/records/Crops.h"
#include "session/AllAssetsData.h"
#include "session/KeyedList.h"
#include "session/LoadGameData.h"
#include "session/PositionText.h"

namespace harvale {
namespace {

void CopyPosition(AssetInfo& info, const ObjPosition& stored) {
    const Position place = PositionText::Read(stored.position);
    info.positionId = stored.id;
    info.xPos = place.x;
    info.yPos = place.y;
    info.angle = place.d;
}

AssetInfo InfoOf(const AssetDetails& asset) {
    return {.id = asset.id, .name = asset.name, .image = asset.image};
}

}  // namespace

// --- Placed objects --------------------------------------------------------------------------------------------------

AssetInfo AllAssetsData::GetAssetDataAt(const ObjPosition& stored) const {
    AssetInfo info;
    const AssetObject* kind = FindBy(*assetObjects, &AssetObject::id, stored.objId);
    if (const Shared<AssetDetails> asset = kind ? Find(kind->asset) : nullptr) info = InfoOf(*asset);
    if (kind) info.id = kind->asset;
    info.objectId = stored.objId;
    CopyPosition(info, stored);
    return info;
}

std::vector<AssetInfo> AllAssetsData::GetSpecificAssetsDataOnLand(std::string_view assetId) const {
    std::vector<AssetInfo> found;
    std::copy_if(assetsDataOnLand.begin(), assetsDataOnLand.end(), std::back_inserter(found),
                 [&](const AssetInfo& info) { return info.id == assetId; });
    return found;
}

void AllAssetsData::AddNewDeployedAsset(const AssetInfo& asset) {
    const bool isKnown = asset.positionId != 0 && FindBy(assetsDataOnLand, &AssetInfo::positionId, asset.positionId);
    if (!isKnown) UpdateDeployedCount(asset.id, true);
    UpdateDeployedAsset(asset);
}

void AllAssetsData::RemoveUnDeployedAsset(const AssetInfo& asset) {
    UpdateDeployedCount(asset.id, false);
    RemoveBy(assetsDataOnLand, &AssetInfo::positionId, asset.positionId);
    RemoveObjectPosition(asset.positionId);
}

void AllAssetsData::UpdateDeployedAsset(const AssetInfo& asset) {
    UpdateObjectPositions({.id = asset.positionId,
                           .position = PositionText::Write(asset.xPos, asset.yPos, asset.angle),
                           .objId = asset.objectId});
    if (AssetInfo* known = FindBy(assetsDataOnLand, &AssetInfo::positionId, asset.positionId))
        *known = asset;
    else
        assetsDataOnLand.push_back(asset);
}

void AllAssetsData::UpdateDeployedCount(const std::string& assetId, bool isDeployed) {
    if (const Shared<AssetDetails> asset = FindOrLog(assetId)) asset->deployedCount += isDeployed ? 1 : -1;
}

void AllAssetsData::RebuildPlacedAssets() {
    assetsDataOnLand.clear();
    for (const ObjPosition& stored : *assetObjPositions) assetsDataOnLand.push_back(GetAssetDataAt(stored));
    CountPlacedObjects();
}

/// Changes the position with the same id, or adds it. Objects that the player places on the practice farm all have id
/// 0: there the place decides.
void AllAssetsData::UpdateObjectPositions(const ObjPosition& position) {
    ++farmChanges;
    const auto known =
        std::find_if(assetObjPositions->begin(), assetObjPositions->end(), [&](const ObjPosition& stored) {
            return stored.id == position.id && (stored.id != 0 || stored.position == position.position);
        });
    if (known != assetObjPositions->end())
        known->position = position.position;
    else
        assetObjPositions->push_back(position);
}

void AllAssetsData::RemoveObjectPosition(int positionId) {
    ++farmChanges;
    RemoveBy(*assetObjPositions, &ObjPosition::id, positionId);
}

// --- Animals ---------------------------------------------------------------------------------------------------------

std::vector<AssetInfo> AllAssetsData::GetAssetsDataInShed(int shedId) const {
    std::vector<AssetInfo> animals;
    for (const Shared<AssetDetails>& asset : allAssets) {
        if (asset->shedId != shedId || asset->totalBalance == 0) continue;
        AssetInfo info = InfoOf(*asset);
        if (const AssetObject* kind = FindBy(*assetObjects, &AssetObject::name, asset->name)) {
            info.objectId = kind->id;
            const ObjPosition* stored = FindBy(*assetObjPositions, &ObjPosition::objId, kind->id);
            if (stored) CopyPosition(info, *stored);
        }
        animals.push_back(std::move(info));
    }
    return animals;
}

std::vector<AssetInfo> AllAssetsData::GetGrazingAssetsDataInShed(int shedId) const {
    std::vector<AssetInfo> animals;
    for (const Shared<AssetDetails>& asset : allAssets) {
        const bool isHeld = asset->shedId == shedId && asset->totalBalance != 0;
        if (isHeld && GetIsAnimalFeedPause(asset->id)) animals.push_back(InfoOf(*asset));
    }
    return animals;
}

void AllAssetsData::UpdateIsAnimalFeedPause(const std::string& animalAssetId, bool feedPause,
                                            const std::string& lastActionAt) {
    ++farmChanges;
    AnimalFeedPause* pause = FindBy(*animalFeedPauseList, &AnimalFeedPause::asset, animalAssetId);
    if (!pause) {
        animalFeedPauseList->push_back({.paused = feedPause, .lastActionAt = lastActionAt, .asset = animalAssetId});
    } else if (pause->paused != feedPause) {
        pause->paused = feedPause;
        pause->lastActionAt = lastActionAt;
    }
    onGrazingChanged.Raise(animalAssetId, feedPause);
}

void AllAssetsData::RaiseGrazingChanges(const std::vector<AnimalFeedPause>& before) const {
    std::set<std::string> grazed, grazing;
    for (const AnimalFeedPause& pause : before) {
        if (pause.paused) grazed.insert(pause.asset);
    }
    for (const AnimalFeedPause& pause : *animalFeedPauseList) {
        if (pause.paused) grazing.insert(pause.asset);
    }
    std::set<std::string> changed;
    std::ranges::set_symmetric_difference(grazed, grazing, std::inserter(changed, changed.end()));
    for (const std::string& animal : changed) onGrazingChanged.Raise(animal, grazing.contains(animal));
}

bool AllAssetsData::GetIsAnimalFeedPause(std::string_view animalAssetId) const {
    const AnimalFeedPause* pause = FindBy(*animalFeedPauseList, &AnimalFeedPause::asset, animalAssetId);
    return pause && pause->paused;
}

std::string AllAssetsData::GetAnimalPauseUpdatedTime(std::string_view animalAssetId) const {
    const AnimalFeedPause* pause = FindBy(*animalFeedPauseList, &AnimalFeedPause::asset, animalAssetId);
    return pause ? pause->lastActionAt : "";
}

float AllAssetsData::GetAssetHealth(std::string_view assetId) const {
    const AnimalHealth* animal = FindBy(*animalHealths, &AnimalHealth::asset, assetId);
    return animal ? animal->health : 100;
}

void AllAssetsData::UpdateAnimalHealth(const std::string& animalAssetId, float health) {
    ++farmChanges;
    const AnimalHealth* animal = FindBy(*animalHealths, &AnimalHealth::asset, animalAssetId);
    if (animal) PutLast(*animalHealths, &AnimalHealth::asset, {animalAssetId, health});
}

Task<bool> AllAssetsData::RefetchAnimalHealth() {
    return LoadGameData::instance()->Renew(FarmList::Healths);
}

// --- Crops and feedings ----------------------------------------------------------------------------------------------

void AllAssetsData::AddLandCrops(const LandCrop& crop) {
    ++farmChanges;
    PutLast(*landCrops, &LandCrop::id, crop);
}
void AllAssetsData::RemoveLand(const LandCrop& crop) {
    ++farmChanges;
    RemoveBy(*landCrops, &LandCrop::id, crop.id);
}
void AllAssetsData::AddTreeCrops(const TreeCrop& crop) {
    ++farmChanges;
    PutLast(*treeCrops, &TreeCrop::id, crop);
}
void AllAssetsData::RemoveTreeCrops(const TreeCrop& crop) {
    ++farmChanges;
    RemoveBy(*treeCrops, &TreeCrop::id, crop.id);
}
void AllAssetsData::AddAnimalFeedData(const AnimalFeed& feed) {
    ++farmChanges;
    PutLast(*animalFeeds, &AnimalFeed::shed, feed);
}
Maybe<AnimalFeed> AllAssetsData::GetAnimalFeedData(int shedId) const {
    const AnimalFeed* feed = FindBy(*animalFeeds, &AnimalFeed::shed, shedId);
    return feed ? Maybe<AnimalFeed>(*feed) : Maybe<AnimalFeed>();
}

}  // namespace harvale
