#include "farm/placing/AssetOptionsUi.h"

#include "core/PanelShifter.h"
#include "core/effects/VFXController.h"
#include "core/ports/FarmPorts.h"
#include "core/ports/ShownFarm.h"
#include "engine/base/Clock.h"
#include "engine/base/ScopedFlag.h"
#include "farm/FarmPorts.h"
#include "farm/placing/Feedback.h"
#include "farm/placing/MoveRotateInventory.h"
#include "farm/placing/PlaceAssetOnFarm.h"
#include "farm/scene/GameManager.h"
#include "session/AllAssetsData.h"

namespace harvale {
namespace {

/// Seconds that a tree shakes before it goes.
constexpr double removalTime = 1;

/// How the tray comes up. From further down, its tiles could not be tapped at once.
constexpr double risingTime = 0.25;
constexpr float risingWay = 64;

bool CanBeArranged(AssetType type) {
    switch (type) {
        case AssetType::Crop:
        case AssetType::AnimalShelter:
        case AssetType::decor:
        case AssetType::storageStructure:
        case AssetType::House:
            return shownFarm != FarmType::COPLAYER_FARM;
        default:
            return false;
    }
}

/// It stands for several units, which come and go without it.
bool IsMadeOfUnits(AssetType type) {
    return type == AssetType::storageStructure || type == AssetType::House;
}

bool HasAvailable(const AssetInfo& info, double count) {
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    return !info.id.empty() && catalogue->GetAvailableBal(info.id) >= count;
}

}  // namespace

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(AssetOptionsUi, Component, (CloseAssetOptions), isOpened, holder, titleTxt,
                                      totalTxt, totalHolder, moveHolder, rotateHolder, deployHolder, upgradeHolder,
                                      backToBarnHolder, moveBtn, rotateBtn, backToBarnBtn, deployBtn, upgradeBtn,
                                      closeBtn)

void AssetOptionsUi::OnCreate() {
    SingletonDestroy::OnCreate();
    farmPorts->assetActionPanel = [] { return exists() ? slot->holder : Ref<GameObject>(); };
}

void AssetOptionsUi::OnStart() {
    moveBtn->onClick.Add([this] { Move(); });
    rotateBtn->onClick.Add([this] { Rotate(); });
    backToBarnBtn->onClick.Add([this] { BackToBarn(); });
    deployBtn->onClick.Add([this] { Deploy(); });
    upgradeBtn->onClick.Add([this] { Upgrade(); });
    closeBtn->onClick.Add([this] { CloseAssetOptions(); });
    Listen(GameManager::instance()->onPanelsClosed, [this] { CloseAssetOptions(); });
}

// --- What it offers --------------------------------------------------------------------------------------------------

void AssetOptionsUi::OpenAssetOptions(Ref<DragRotHandler> object) {
    asset = object;
    isOpened = ShowAssetOptions();
    if (!isOpened) return Hide();
    titleTxt->SetText(asset->Info().name);
    ShowTotal();
    ShowMode();
    PanelShifter::instance()->ShowPanel(PanelShifter::ACTION_PANEL);
    RestartRoutine(rising, Rise());
    farmScenePorts->makeRoomForMenu(true);
}

Routine AssetOptionsUi::Rise() {
    const double start = Clock::Get().GameSeconds();
    float left = 1;
    while (left > 0) {
        left = 1 - Clamp01(float((Clock::Get().GameSeconds() - start) / risingTime));
        holder->rect()->SetAnchoredPosition({0, -risingWay * left * left});
        co_await NextFrame();
    }
}

/// False when there is nothing to offer.
bool AssetOptionsUi::ShowAssetOptions() {
    const AssetInfo& info = asset->Info();
    const bool canArrange = CanBeArranged(info.type) && asset->Footprint();
    if (!canArrange) return false;
    const bool hasUnits = IsMadeOfUnits(info.type);
    moveHolder->SetActive(true);
    rotateHolder->SetActive(info.type != AssetType::Crop);
    deployHolder->SetActive(info.type == AssetType::Crop && HasAvailable(info, 1));
    upgradeHolder->SetActive(hasUnits && farmScenePorts->addUnit && HasAvailable(info, 1));
    backToBarnHolder->SetActive(!hasUnits || farmScenePorts->takeUnitBack);
    return true;
}

void AssetOptionsUi::ShowTotal() {
    const AssetInfo& info = asset->Info();
    totalHolder->SetActive(info.type == AssetType::storageStructure);
    if (totalHolder->IsActiveSelf()) {
        totalTxt->SetText("Deployed  " + std::to_string(AllAssetsData::instance()->GetDeployedCount(info.id)));
    }
}

void AssetOptionsUi::ShowMode() {
    if (!asset) return;
    const LayoutMode present = MoveRotateInventory::instance()->mode;
    const auto show = [&](const Ref<TrayTile>& tile, LayoutMode mode) {
        const bool isPossible = WhyNot(mode, *asset).empty();
        tile->SetLook(mode == present ? TrayTile::Look::On
                      : isPossible    ? TrayTile::Look::Possible
                                      : TrayTile::Look::Impossible);
    };
    show(moveBtn, LayoutMode::Move);
    show(rotateBtn, LayoutMode::Rotate);
    show(backToBarnBtn, LayoutMode::BackToBarn);
}

void AssetOptionsUi::CloseAssetOptions() {
    if (MoveRotateInventory::instance()->actionMade) return Hide();
    MoveRotateInventory::instance()->ModeChange(LayoutMode::None);
}

void AssetOptionsUi::Hide() {
    isOpened = false;
    PanelShifter::instance()->ShowDefault();
    farmScenePorts->makeRoomForMenu(false);
}

// --- What its tiles do -----------------------------------------------------------------------------------------------

void AssetOptionsUi::Move() {
    MoveRotateInventory::instance()->ModeChange(LayoutMode::Move);
}
void AssetOptionsUi::Rotate() {
    MoveRotateInventory::instance()->ModeChange(LayoutMode::Rotate);
}
void AssetOptionsUi::BackToBarn() {
    MoveRotateInventory::instance()->ModeChange(LayoutMode::BackToBarn);
}

void AssetOptionsUi::Deploy() {
    const AssetInfo wanted = asset->Info();
    PlaceAssetOnFarm(wanted.objectId, wanted.id, wanted.name);
}

void AssetOptionsUi::Upgrade() {
    const AssetInfo wanted = asset->Info();
    CloseAssetOptions();
    farmScenePorts->addUnit(wanted);
}

/// The balance still counts the object that was just placed.
void AssetOptionsUi::RecursiveDeployLandObject(const AssetInfo& placed) {
    if (shownFarm == FarmType::ROSE_FARM || placed.type != AssetType::Crop || !HasAvailable(placed, 2)) return;
    PlaceAssetOnFarm(placed.objectId, placed.id, placed.name);
}

Routine AssetOptionsUi::StartRemoveVFX(Ref<DragRotHandler> object) {
    if (object->object().tag() == "tree") {
        const ScopedFlag running(isVFXRunning);
        object->object().GetOrAddComponent<VFXController>()->PlayScaleShake();
        Feedback::LightImpact();
        co_await Seconds(removalTime);
    }
    if (!object) co_return;
    if (object->isNewAsset)
        GameObject::Destroy(Ref<GameObject>(object->object()));
    else
        Run(object->DeleteObjPos());
}

}  // namespace harvale
