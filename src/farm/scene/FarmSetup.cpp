#include "farm/scene/FarmSetup.h"

#include <algorithm>
#include <array>

#include "core/constants/SceneNames.h"
#include "core/ports/Animals.h"
#include "core/ports/Links.h"
#include "core/ports/ShownFarm.h"
#include "engine/base/Log.h"
#include "engine/host/Address.h"
#include "farm/grid/StandsOnGrid.h"
#include "farm/scene/RestoredCrop.h"
#include "farm/scene/TemplatePaths.h"
#include "server/records/Crops.h"
#include "server/records/Farm.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/KeyedList.h"
#include "session/LoadGameData.h"

namespace harvale {
namespace {

/// Seconds of the loading page before the first object, and then before the crops: sheds find their places meanwhile.
constexpr float secondsToTheFirstObject = 1, secondsToTheCrops = 3;

/// True for buildings that are part of the scene from the start, and find their places by themselves.
bool StandsInTheScene(const std::string& assetId) {
    static const std::array fixed{AssetIds::LAKE,
                                  AssetIds::WELL_LEVEL_1,
                                  AssetIds::SMALL_WELL,
                                  AssetIds::SOLAR_PANEL_100W,
                                  AssetIds::WIND_TURBINE_1KW,
                                  AssetIds::HOUSE};
    return std::find(fixed.begin(), fixed.end(), assetId) != fixed.end();
}

const AssetInfo& InfoOf(const GameObject& object) {
    return object.GetComponent<PlacedAsset>()->info;
}

template <class Value>
Ref<GameObject> FindLive(const FarmSetup::Objects& objects, Value AssetInfo::*key, Value value) {
    const auto found = std::find_if(objects.begin(), objects.end(), [&](const Ref<GameObject>& object) {
        return object && InfoOf(*object).*key == value;
    });
    return found == objects.end() ? Ref<GameObject>() : *found;
}

void RemoveLast(FarmSetup::Objects& objects, int positionId) {
    const auto found = std::find_if(objects.rbegin(), objects.rend(), [&](const Ref<GameObject>& object) {
        return object && InfoOf(*object).positionId == positionId;
    });
    if (found != objects.rend()) objects.erase(std::next(found).base());
}

}  // namespace

HARVALE_DEFINE_COMPONENT(FarmSetup, Component, isFarmCropsLoaded, buildingsRoot, farmLoadUiObject)
HARVALE_DEFINE_COMPONENT(RestoredCrop, Component)

// --- Building --------------------------------------------------------------------------------------------------------

void FarmSetup::OnCreate() {
    Address::SetPlacedObjects([](int64_t positionId) {
        return exists() ? instance()->GetAssetObjectByPosId(int(positionId)) : Ref<GameObject>();
    });
}

void FarmSetup::OnStart() {
    const Shared<Farm> farm = LoadGameData::instance()->GetFarm();
    if (linksPort.isGoingFishing() && farm && !farm->name.empty()) {
        World::Get().LoadScene(FisihingSignPanelConst::FISHING_SCENE);
        return;
    }
    StartRoutine(Build());
}

Routine FarmSetup::Build() {
    if (farmLoadUiObject) farmLoadUiObject->SetActive(true);
    co_await Seconds(secondsToTheFirstObject);
    LoadFarm();
    co_await Seconds(secondsToTheCrops);
    if (shownFarm == FarmType::PLAYER_FARM) {
        MatchObjects();  // requests from before a trip to the lake may have been answered since
        Listen(LoadGameData::instance()->onRenewed, [this](FarmList list) { ShowRenewed(list); });
    }
    RestoreCrops();
    isFarmCropsLoaded = true;
    ShowFarm();
}

void FarmSetup::LoadFarm() {
    placedObjects.clear();
    if (CheckNewTerrainStatus())
        PlaceAll(AllAssetsData::instance()->GetAssetsDataOnLand());
    else
        ShiftToNewTerrain();
    buildingsRoot->SetActive(true);
    onFarmLoaded.Raise();
}

void FarmSetup::PlaceAll(const std::vector<AssetInfo>& assets) {
    for (const AssetInfo& asset : assets) {
        if (StandsInTheScene(asset.id) || AllAssetsData::instance()->GetDeployedCount(asset.id) == 0) continue;
        if (asset.positionId != 0 && GetPlacedObjectByPosId(asset.positionId)) continue;
        PlaceAssetOnFarm(asset);
    }
}

Ref<GameObject> FarmSetup::PlaceAssetOnFarm(const AssetInfo& asset) {
    const Ref<GameObject> original = TemplatePaths::instance()->GetTemplateObject(asset.id, false);
    if (!original) return {};
    const Ref<GameObject> placed = GameObject::Clone(*original, {asset.xPos, 0, asset.yPos}, {1, 0, 0, 0}, object());
    AssetInfo& info = placed->GetComponent<PlacedAsset>()->info;
    const AssetInfo fromTemplate = info;
    info = asset;
    info.type = fromTemplate.type;
    info.image = fromTemplate.image;
    placed->GetComponent<StandsOnGrid>()->SnapToGrid();
    placedObjects.push_back(placed);
    return placed;
}

/// Shows a list that was loaded again: the farm may have shown old data.
void FarmSetup::ShowRenewed(FarmList list) {
    if (list == FarmList::Positions) MatchObjects();
    if (list != FarmList::Positions && list != FarmList::LandCrops && list != FarmList::TreeCrops) return;
    ClearCrops();
    RestoreCrops();
}

/// Removes, moves and adds objects to match the stored positions. An object without a position waits for the server's
/// reply. An older layout stays until it has been moved to the present ground.
void FarmSetup::MatchObjects() {
    if (!CheckNewTerrainStatus()) return;
    const std::vector<AssetInfo>& assets = AllAssetsData::instance()->GetAssetsDataOnLand();
    for (const Ref<GameObject>& object : Objects(placedObjects)) {
        if (!object || InfoOf(*object).positionId == 0) continue;
        AssetInfo& info = object->GetComponent<PlacedAsset>()->info;
        const AssetInfo* stored = FindBy(assets, &AssetInfo::positionId, info.positionId);
        if (!stored) {
            std::erase(placedObjects, object);
            GameObject::Destroy(object);
        } else if (std::tie(info.xPos, info.yPos, info.angle) != std::tie(stored->xPos, stored->yPos, stored->angle)) {
            std::tie(info.xPos, info.yPos, info.angle) = std::tie(stored->xPos, stored->yPos, stored->angle);
            object->transform.SetPosition({info.xPos, 0, info.yPos});
            object->GetComponent<StandsOnGrid>()->SnapToGrid();
        }
    }
    PlaceAll(assets);
}

void FarmSetup::ShowFarm() {
    if (farmLoadUiObject) farmLoadUiObject->SetActive(false);
    const Ref<LoadGameData> loader = LoadGameData::instance();
    loader->DisableLoadingPage();
    if (shownFarm != FarmType::PLAYER_FARM) return;
    const Shared<Farm> farm = loader->GetFarm();
    if (farm && !farm->name.empty() && !linksPort.hasReceivedLink()) animalsPort.startWeeds();
}

// --- Crops -----------------------------------------------------------------------------------------------------------

namespace {

Ref<RestoredCrop> CropOn(const Ref<GameObject>& object) {
    return object ? object->GetComponent<RestoredCrop>() : Ref<RestoredCrop>();
}

template <class Record>
void Restore(const FarmSetup& farm, const std::vector<Record>& records, void (RestoredCrop::*update)(const Record&)) {
    for (const Record& record : records) {
        const Ref<RestoredCrop> crop = CropOn(farm.GetPlacedObjectByPosId(record.positionId));
        if (!crop)
            Log::Plain("Object not found! {}", record.id);
        else if (!crop->IsAtWork())
            ((*crop).*update)(record);
    }
}

}  // namespace

/// Shows the server's crops on fields and trees. Sheds read the state of their feeding themselves.
void FarmSetup::RestoreCrops() {
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    if (catalogue->landCrops) Restore(*this, *catalogue->landCrops, &RestoredCrop::UpdateLandCropStatus);
    if (catalogue->treeCrops) Restore(*this, *catalogue->treeCrops, &RestoredCrop::UpdateTreeCropStatus);
}

void FarmSetup::ClearCrops() {
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    for (const Ref<GameObject>& object : placedObjects) {
        const Ref<RestoredCrop> crop = CropOn(object);
        if (!crop || !crop->isActivated || crop->IsAtWork()) continue;
        const int position = InfoOf(*object).positionId;
        const bool isGrown = FindBy(*catalogue->landCrops, &LandCrop::positionId, position) ||
                             FindBy(*catalogue->treeCrops, &TreeCrop::positionId, position);
        if (!isGrown) crop->Clear();
    }
}

// --- What stands there -----------------------------------------------------------------------------------------------

Ref<GameObject> FarmSetup::GetPlacedObjectByPosId(int positionId) const {
    return FindLive(placedObjects, &AssetInfo::positionId, positionId);
}

void FarmSetup::RemovePlacedObjectByPosId(int positionId) {
    RemoveLast(placedObjects, positionId);
}

Ref<GameObject> FarmSetup::GetAnimalShedObjectByObjectId(int objectId) const {
    return FindLive(shedObjects, &AssetInfo::objectId, objectId);
}

void FarmSetup::RemoveShedObjectByPosId(int positionId) {
    RemoveLast(shedObjects, positionId);
}

Ref<GameObject> FarmSetup::GetStorageObjectByPosId(int positionId) const {
    return FindLive(storageObjects, &AssetInfo::positionId, positionId);
}

void FarmSetup::RemoveStorageObjectByPosId(int positionId) {
    RemoveLast(storageObjects, positionId);
}

Ref<GameObject> FarmSetup::GetAssetObjectByPosId(int positionId) const {
    for (const Objects* objects : {&placedObjects, &storageObjects, &shedObjects}) {
        if (const Ref<GameObject> object = FindLive(*objects, &AssetInfo::positionId, positionId)) return object;
    }
    return {};
}

std::vector<AssetInfo> FarmSetup::GetAllActiveObjectsOnLand() const {
    std::vector<AssetInfo> infos;
    for (const Objects* objects : {&placedObjects, &storageObjects, &shedObjects}) {
        for (const Ref<GameObject>& object : *objects) {
            if (object) infos.push_back(InfoOf(*object));
        }
    }
    return infos;
}

}  // namespace harvale
