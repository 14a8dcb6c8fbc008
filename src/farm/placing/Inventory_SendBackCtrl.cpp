#include "farm/placing/Inventory_SendBackCtrl.h"

#include "core/ports/Producers.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneFile.h"
#include "engine/ui/Button.h"
#include "engine/world/Collider.h"
#include "farm/placing/AssetOptionsUi.h"
#include "farm/placing/LayoutMode.h"
#include "farm/placing/ToolTip.h"
#include "farm/placing/Units.h"
#include "farm/scene/FarmSetup.h"
#include "farm/scene/RestoredCrop.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(Inventory_SendBackCtrl, Component, (EnterSendBackMode, ExitSendBackMode),
                                      onSendBackMode)

bool Inventory_SendBackCtrl::IsAssetFree(const DragRotHandler& object) {
    switch (object.Info().type) {
        case AssetType::Crop: {
            const Ref<RestoredCrop> crop = object.GetComponent<RestoredCrop>();
            return !crop || !crop->isActivated;
        }
        case AssetType::AnimalShelter:
            return false;
        case AssetType::storageStructure:
            return !producersPort.hasUnitsToCollect(object.object());
        case AssetType::House:
            return superheroHousePort.canDowngradeHouse();
        default:
            return true;
    }
}

/// Checks again whether the object may go: the farmer may have sown the field meanwhile.
void Inventory_SendBackCtrl::SendAssetBackToInventory(Ref<DragRotHandler> object) {
    const std::string refusal = WhyNot(LayoutMode::BackToBarn, *object);
    if (!refusal.empty()) return ToolTip::instance()->showToolTip(refusal);
    const AssetInfo& info = object->Info();
    if (info.type == AssetType::storageStructure || info.type == AssetType::House) {
        UnitRemover(info.type)(info);
        return;
    }
    AssetOptionsUi::instance()->RemoveWithEffect(object);
}

// --- The mode --------------------------------------------------------------------------------------------------------

void Inventory_SendBackCtrl::EnterSendBackMode() {
    ExitSendBackMode();
    onSendBackMode = true;
    canExitSendBackMode = false;
    if (!FarmSetup::exists()) return;
    for (const AssetInfo& info : FarmSetup::instance()->GetAllActiveObjectsOnLand()) {
        const Ref<GameObject> object = FarmSetup::instance()->GetAssetObjectByPosId(info.positionId);
        const Ref<DragRotHandler> handler = object ? object->GetComponent<DragRotHandler>() : nullptr;
        if (info.positionId != 0 && handler && CanBeArranged(*handler) && IsAssetFree(*handler)) ShowButton(handler);
    }
}

void Inventory_SendBackCtrl::ExitSendBackMode() {
    onSendBackMode = false;
    for (const Ref<GameObject>& button : buttons) button->SetActive(false);
}

Ref<GameObject> Inventory_SendBackCtrl::GetPooledButton() {
    for (const Ref<GameObject>& button : buttons) {
        if (!button->IsActiveSelf()) return button;
    }
    return buttons.emplace_back(GameObject::Clone(*SceneFile::Template("farm/placing/SendBackButton")));
}

void Inventory_SendBackCtrl::ShowButton(const Ref<DragRotHandler>& object) {
    const Ref<GameObject> shown = GetPooledButton();
    const Ref<Collider> collider = object->GetComponent<Collider>();
    shown->transform.SetPosition(object->transform().Position() + Vec3(0, collider ? collider->Height() : 0, 0));
    shown->SetActive(true);
    const Ref<Button> button = shown->GetComponentInChildren<Button>(true);
    button->onClick.RemoveAll();
    button->onClick.Add([this, object, shown] {
        canExitSendBackMode = false;
        shown->SetActive(false);
        if (object) SendAssetBackToInventory(object);
    });
}

/// Ends the mode when a finger is lifted, but not the one that has started the mode or sent an object back.
void Inventory_SendBackCtrl::OnLateFrame() {
    if (!onSendBackMode || !Input::Get().IsPointerReleased()) return;
    if (std::exchange(canExitSendBackMode, true)) ExitSendBackMode();
}

}  // namespace harvale
