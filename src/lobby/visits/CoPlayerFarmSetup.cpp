#include "lobby/visits/CoPlayerFarmSetup.h"

#include <algorithm>

#include "analytics/AnalyticsConst.h"
#include "analytics/MobileAnalyticsService.h"
#include "crops_animals/crops/CropView.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "farm/camera/CamMovement.h"
#include "farm/scene/TemplatePaths.h"
#include "lobby/visits/CoPlayerCrop.h"
#include "production/producers/ProducerAnim.h"
#include "server/records/FarmDetails.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/FarmInit.h"
#include "session/LoadGameData.h"
#include "superhero/house/ShHouseAnim.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(CoPlayerFarmSetup, Component, prefabGameObject, gameObjectsTransform, isSetupDone)

namespace {

/// The scene has all sheds from the start: they are only moved to where the owner has put them.
struct Shed {
    std::string_view assetId;
    int number;
};
constexpr Shed sheds[] = {{AssetIds::COW_SHED, AssetIds::COW_SHED_ID},
                          {AssetIds::HEN_SHED, AssetIds::HEN_SHED_ID},
                          {AssetIds::GOAT_SHED, AssetIds::GOAT_SHED_ID},
                          {AssetIds::HORSE_SHED, AssetIds::HORSE_SHED_ID},
                          {AssetIds::PIG_SHED, AssetIds::PIG_SHED_ID}};

const Shed* FindShed(std::string_view assetId) {
    const Shed* found = std::find_if(std::begin(sheds), std::end(sheds),
                                     [assetId](const Shed& shed) { return shed.assetId == assetId; });
    return found == std::end(sheds) ? nullptr : found;
}

/// True for assets of which one building stands for all units.
bool IsShownByCount(std::string_view assetId) {
    static constexpr std::string_view counted[] = {AssetIds::LAKE,
                                                   AssetIds::WELL_LEVEL_1,
                                                   AssetIds::SMALL_WELL,
                                                   AssetIds::WIND_TURBINE_1KW,
                                                   AssetIds::SOLAR_PANEL_100W,
                                                   AssetIds::HOUSE};
    return std::find(std::begin(counted), std::end(counted), assetId) != std::end(counted);
}

}  // namespace

void CoPlayerFarmSetup::OnStart() {
    startTime = Clock::Get().UnixSeconds();
    farmDetails = FarmInit::coPlayerFarmDetails;
    CamMovement::instance()->ChangeCamZoom(CamMovement::instance()->MaxZoom());
    StartRoutine(SetupFarm());
}

Routine CoPlayerFarmSetup::SetupFarm() {
    prefabGameObject->SetActive(true);
    co_await Seconds(1);
    InitAssets();
    co_await Seconds(1);
    SetupCrops();
    LoadGameData::instance()->DisableLoadingPage();
    isSetupDone = true;
}

void CoPlayerFarmSetup::OnDisable() {
    if (startTime == 0) return;
    const int64_t spent = Clock::Get().UnixSeconds() - std::exchange(startTime, 0);
    Log::Plain("COPLAYER SPENT TIME : {}", spent);
    if (!MobileAnalyticsService::exists()) return;
    MobileAnalyticsService::instance()->LogPlayerEvent(AnalyticsConst::COPLAYER_FARM_SPENT_TIME, double(spent));
}

// --- What stands there -----------------------------------------------------------------------------------------------

void CoPlayerFarmSetup::InitAssets() {
    for (const ObjPosition& stored : farmDetails->objPositions)
        assetsDataOnLand.push_back(AllAssetsData::instance()->GetAssetDataAt(stored));
    for (const AssetInfo& placed : assetsDataOnLand) {
        if (IsShownByCount(placed.id)) continue;
        FindShed(placed.id) ? MoveShed(placed) : PlaceAssetOnFarm(placed);
    }
    ShowProducers();
    ShowHouse();
}

int CoPlayerFarmSetup::CountOf(std::string_view assetId) const {
    return int(std::count_if(assetsDataOnLand.begin(), assetsDataOnLand.end(),
                             [assetId](const AssetInfo& placed) { return placed.id == assetId; }));
}

void CoPlayerFarmSetup::MoveShed(const AssetInfo& placed) {
    const std::string number = std::to_string(FindShed(placed.id)->number);
    for (const Ref<PlacedAsset>& shed : prefabGameObject->GetComponentsInChildren<PlacedAsset>()) {
        if (shed->info.type == AssetType::AnimalShelter && shed->info.id == number)
            shed->transform().SetPosition({placed.xPos, 0, placed.yPos});
    }
}

void CoPlayerFarmSetup::PlaceAssetOnFarm(const AssetInfo& asset) {
    const Ref<GameObject> original = TemplatePaths::instance()->GetTemplateObject(asset.id, true);
    if (!original) return Log::Plain("GameObject is not found for : {}", asset.name);
    const Ref<GameObject> placed =
        GameObject::Clone(*original, {asset.xPos, 0, asset.yPos}, {1, 0, 0, 0}, gameObjectsTransform);
    AssetInfo& info = placed->GetComponent<PlacedAsset>()->info;
    const AssetType type = info.type;
    info = asset;
    info.type = type;
    if (placed->GetComponent<CropView>()) placed->AddComponent<CoPlayerCrop>();
    assetGameObjects.push_back(placed);
}

void CoPlayerFarmSetup::ShowProducers() {
    for (const Ref<ProducerAnim>& producer : prefabGameObject->GetComponentsInChildren<ProducerAnim>()) {
        const std::string& id = producer->GetComponent<PlacedAsset>()->info.id;
        producer->ShowUnits(CountOf(id));
        producer->SetWorking(CountOf(id) > 0 && id != AssetIds::SMALL_WELL);
    }
}

/// The house has a look for each number of units, up to 3.
void CoPlayerFarmSetup::ShowHouse() {
    constexpr int lastLook = 3;
    ShHouseAnim::instance()->ChangeShHouseLevel(std::min(CountOf(AssetIds::HOUSE), lastLook));
}

// --- Crops -----------------------------------------------------------------------------------------------------------

Ref<GameObject> CoPlayerFarmSetup::GetAssetGameObjectByPosId(int positionId) const {
    const auto found = std::find_if(assetGameObjects.begin(), assetGameObjects.end(), [=](const Ref<GameObject>& each) {
        return each->GetComponent<PlacedAsset>()->info.positionId == positionId;
    });
    return found == assetGameObjects.end() ? Ref<GameObject>() : *found;
}

void CoPlayerFarmSetup::SetupCrops() {
    const auto restore = [this](const auto& records, auto update) {
        for (const auto& record : records) {
            const Ref<GameObject> plot = GetAssetGameObjectByPosId(record.positionId);
            const Ref<CoPlayerCrop> crop = plot ? plot->GetComponent<CoPlayerCrop>() : Ref<CoPlayerCrop>();
            crop ? ((*crop).*update)(record) : Log::Plain("Object not found! {}", record.id);
        }
    };
    restore(farmDetails->landCrops, &CoPlayerCrop::UpdateLandCropStatus);
    restore(farmDetails->treeCrops, &CoPlayerCrop::UpdateTreeCropStatus);
}

}  // namespace harvale
