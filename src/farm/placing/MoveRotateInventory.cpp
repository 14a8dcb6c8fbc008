#include "farm/placing/MoveRotateInventory.h"

#include "core/HV_Core.h"
#include "engine/ui/Pointer.h"
#include "farm/camera/CamMovement.h"
#include "farm/placing/AssetOptionsUi.h"
#include "farm/placing/BackToInventory.h"
#include "farm/placing/ConfirmPanel.h"
#include "farm/placing/DeployConfirmationPanel.h"
#include "farm/placing/DialoguePanelsData.h"
#include "farm/placing/ToolTip.h"
#include "farm/scene/GameManager.h"
#include "farm/scenery/MarkDeclutter.h"

namespace harvale {
namespace {

/// Lifts all children of the object, not just its model: a field's crops are children of their own.
void Lift(const DragRotHandler& object, float height) {
    for (GameObject* child : object.object().children()) {
        child->transform.SetLocalPosition(child->transform.LocalPosition() + Vec3(0, height, 0));
    }
}

}  // namespace

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(MoveRotateInventory, Component, (ModeChange), SelectedAssets, actionMade, mode)

// --- The held object -------------------------------------------------------------------------------------------------

void MoveRotateInventory::CurrentSelected(Ref<DragRotHandler> object) {
    if (SelectedAssets == object || !object->Footprint()) return;
    Release();
    SelectedAssets = object;
    tempPosition = object->transform().Position();
    tempRotation = object->transform().EulerAngles();
    Lift(*object, HV_Core::defaultDragAltitutde);
    footprint = FootprintView::MakeFor(object->Footprint());
}

void MoveRotateInventory::Release() {
    if (footprint) GameObject::Destroy(Ref<GameObject>(footprint->object()));
    if (SelectedAssets) Lift(*SelectedAssets, -HV_Core::defaultDragAltitutde);
    footprint = nullptr;
    SelectedAssets = nullptr;
    actionMade = false;
    mode = LayoutMode::None;
    GameManager::instance()->gridSystem->HideAvailableGridLines();
    DeployConfirmationPanel::instance()->DisablePanel();
    ConfirmPanel::instance()->Withdraw();
    BackToInventory::instance()->BackToBarnPanelClose();
}

void MoveRotateInventory::RollBack() {
    actionMade = false;
    if (!SelectedAssets) return;
    if (SelectedAssets->isNewAsset) return RemoveNewObject();
    SelectedAssets->transform().SetEulerAngles(tempRotation);
    SelectedAssets->Footprint()->MoveToGrid(tempPosition);
}

void MoveRotateInventory::RemoveNewObject() {
    const Ref<DragRotHandler> unwanted = SelectedAssets;
    Release();
    GameManager::instance()->isNewAssetDeploying = false;
    AssetOptionsUi::instance()->RemoveWithEffect(unwanted);
}

void MoveRotateInventory::AfterDiscarding(std::function<void()> next) {
    if (!actionMade) return next();
    const Ref<DeployConfirmationPanel> question = DeployConfirmationPanel::instance();
    question->DisablePanel();
    const auto discard = [this, next = std::move(next)] {
        RollBack();
        next();
    };
    ConfirmPanel::instance()->showConfirm(SelectedAssets->object(), discard, [question] { question->EnablePanel(); });
}

// --- Modes -----------------------------------------------------------------------------------------------------------

void MoveRotateInventory::ModeChange(LayoutMode next) {
    if (next == LayoutMode::None) {
        Release();
        ToolTip::instance()->Hide();  // hides the hint of the mode that ends
        return AssetOptionsUi::instance()->Hide();
    }
    if (!SelectedAssets) return;
    const std::string refusal = WhyNot(next, *SelectedAssets);
    if (!refusal.empty()) return ToolTip::instance()->showToolTip(refusal);
    DialoguePanelsData::instance()->DisableWorldPanels();
    BackToInventory::instance()->BackToBarnPanelClose();
    if (next == LayoutMode::BackToBarn) return AfterDiscarding([this] { AskAboutBarn(); });
    mode = next;
    next == LayoutMode::Move ? Move() : Rotate();
    AssetOptionsUi::instance()->Refresh();
}

void MoveRotateInventory::Move() {
    ToolTip::instance()->showHintOnce("infoMove", "Tap on an empty space to move the asset.");
    GameManager::instance()->gridSystem->ShowAvailableGridLinesByObject(SelectedAssets->Info().type);
    DeployConfirmationPanel::instance()->InitAction(SelectedAssets, DeployConfirmationPanel::MOVE);
}

void MoveRotateInventory::Rotate() {
    ToolTip::instance()->showHintOnce("infoRotate", "");
    actionMade = true;
    SelectedAssets->transform().SetEulerAngles(SelectedAssets->transform().EulerAngles() + Vec3(0, 90, 0));
    DeployConfirmationPanel::instance()->InitAction(SelectedAssets, DeployConfirmationPanel::CONFIRM);
}

void MoveRotateInventory::AskAboutBarn() {
    mode = LayoutMode::BackToBarn;
    DeployConfirmationPanel::instance()->DisablePanel();
    BackToInventory::instance()->BackToBarnPanelOpen(SelectedAssets);
    AssetOptionsUi::instance()->Refresh();
}

// --- Moves -----------------------------------------------------------------------------------------------------------

void MoveRotateInventory::MoveToselected(Vec3 ground) {
    if (SamePlace(ground, Vec3(0))) return;  // the tap hit no ground
    const Ref<StandsOnGrid> held = SelectedAssets->Footprint();
    if (!held->CanStandAt(ground)) ToolTip::instance()->showToolTip("Try placing the object within your farm.");
    const Vec3 place = held->NearestFreePlace(ground);
    if (SamePlace(place, Vec3(0))) return;
    held->transform().SetPosition(place);
    AskWhetherToMove();
}

void MoveRotateInventory::AskWhetherToMove() {
    actionMade = true;
    DeployConfirmationPanel::instance()->InitAction(SelectedAssets, DeployConfirmationPanel::MOVE);
}

/// Handles a press beside the interface. In move mode the held object goes there. Otherwise the arranging ends, unless
/// a change still waits for the player's answer.
void MoveRotateInventory::OnLateFrame() {
    if (footprint && !SelectedAssets) ModeChange(LayoutMode::None);  // the server no longer has the held object
    if (MarkDeclutter::exists()) MarkDeclutter::instance()->isAway = bool(SelectedAssets);
    if (!Pointer::IsPressedBeside()) return;
    if (mode == LayoutMode::Move && SelectedAssets) return MoveToselected(CamMovement::GetScreenToWorldPoint());
    const bool isAnythingOpen = SelectedAssets || AssetOptionsUi::instance()->isOpened;
    if (!actionMade && isAnythingOpen) ModeChange(LayoutMode::None);
}

}  // namespace harvale
