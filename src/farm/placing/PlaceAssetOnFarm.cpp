#include "farm/placing/PlaceAssetOnFarm.h"

#include "core/PopupPanel.h"
#include "core/effects/VFXController.h"
#include "engine/base/Clock.h"
#include "engine/base/ProcessValue.h"
#include "farm/placing/Feedback.h"
#include "farm/placing/MoveRotateInventory.h"
#include "farm/scene/FarmSetup.h"
#include "farm/scene/GameManager.h"
#include "farm/scene/TemplatePaths.h"
#include "session/AllAssetsData.h"

namespace harvale {
namespace {

/// The server's balance follows placements with a delay. Until then this keeps the player from placing more fields and
/// trees than he has.
struct QuickPlacement {
    static constexpr double secondsRemembered = 2.5;
    std::string assetId;
    int left = 0;
    double forgottenAt = 0;  // game time

    bool TakeOne(const std::string& wanted) {
        const double now = Clock::Get().GameSeconds();
        if (assetId != wanted || now >= forgottenAt) {
            assetId = wanted;
            left = int(AllAssetsData::instance()->GetAvailableBal(wanted));
        }
        if (left <= 0) return false;
        --left;
        forgottenAt = now + secondsRemembered;
        return true;
    }
};
ProcessValue<QuickPlacement> quickPlacement;

void Warn(const std::string& text) {
    PopupPanel::instance()->SetMessage(text, PopupMessageType::WARNING);
}

/// Near the camera; zero when the farm is full.
Vec3 FreePlaceFor(const GameObject& original) {
    const Ref<GameManager> farm = GameManager::instance();
    const AssetType type = original.GetComponent<PlacedAsset>()->info.type;
    const Carpet carpet = original.GetComponent<StandsOnGrid>()->carpetArea;
    return farm->gridSystem->GetClosestAvailableAreaForInstance(type, carpet, farm->GetCameraPosition());
}

void AskForItsPlace(const Ref<DragRotHandler>& placed) {
    const Ref<GameManager> farm = GameManager::instance();
    const Ref<MoveRotateInventory> editor = MoveRotateInventory::instance();
    farm->isNewAssetDeploying = placed->isNewAsset = true;
    farm->FocusCameraPos(placed->transform().Position(), true);
    editor->ModeChange(LayoutMode::None);
    editor->CurrentSelected(placed);
    editor->AskWhetherToMove();
    if (placed->Info().type != AssetType::Crop) return;
    placed->object().GetOrAddComponent<VFXController>()->PlayScaleShake();
    Feedback::LightImpact();
}

void Place(GameObject& original, const AssetInfo& asset) {
    const Vec3 place = FreePlaceFor(original);
    if (SamePlace(place, Vec3(0))) return Warn("Oops, no free space available on your farm right now!");
    const Ref<GameObject> placed = GameObject::Clone(original, place, {1, 0, 0, 0}, FarmSetup::instance()->object());
    AssetInfo& info = placed->GetComponent<PlacedAsset>()->info;
    info.objectId = asset.objectId;
    info.id = asset.id;
    info.name = asset.name;
    placed->GetComponent<StandsOnGrid>()->Settle();
    AskForItsPlace(placed->GetComponent<DragRotHandler>());
}

}  // namespace

void PlaceAssetOnFarm(int objectId, const std::string& assetId, const std::string& assetName) {
    const Ref<GameObject> original = TemplatePaths::instance()->GetTemplateObject(assetId, false);
    if (!original) return Warn(assetName + " is not yet enabled to deploy on farm");
    const bool isCrop = original->GetComponent<PlacedAsset>()->info.type == AssetType::Crop;
    if (isCrop && !quickPlacement->TakeOne(assetId)) return;
    const AssetInfo asset{.objectId = objectId, .id = assetId, .name = assetName};
    MoveRotateInventory::instance()->AfterDiscarding([original, asset] { Place(*original, asset); });
}

}  // namespace harvale
