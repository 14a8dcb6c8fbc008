#include "farm/placing/DragRotHandler.h"

#include "core/ports/Crops.h"
#include "core/ports/Tutorial.h"
#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Screen.h"
#include "engine/world/Collider.h"
#include "farm/camera/CamMovement.h"
#include "farm/placing/AssetOptionsUi.h"
#include "farm/placing/Feedback.h"
#include "farm/placing/MoveRotateInventory.h"
#include "farm/placing/TapActions.h"
#include "farm/scene/GameManager.h"
#include "farm/scene/RestoredCrop.h"

namespace harvale {
namespace {

/// True while a sown field needs water, and while work on a plot is under way: it can't be dragged then.
bool IsWaitingForWater(const Component& object) {
    const Ref<RestoredCrop> crop = object.GetComponent<RestoredCrop>();
    return crop && crop->isActivated && !crop->isGrowing;
}

bool IsNearScreenEdge(Vec2 pixels) {
    const Vec2 screen(Screen::Size());
    const float margin = float(int(screen.y) / 4);
    return pixels.x < margin || pixels.y < margin || pixels.x > screen.x - margin || pixels.y > screen.y - margin;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(DragRotHandler, Component, isDraggable, clickDuration, longClickDuration, touchDelta,
                         isNewAsset)

// --- Taps ------------------------------------------------------------------------------------------------------------

bool DragRotHandler::canAccess() const {
    if (Saving()->IsBusy() || AssetOptionsUi::instance()->isVFXRunning) return false;
    if (!dragging && Pointer::IsOverInterface()) return false;
    if (!tutorialPort.mayTouch(object())) return false;
    const Ref<GameManager> farm = GameManager::instance();
    if (farm->isCameraTPPView || farm->isPanelEnabled) return false;
    return !farm->isNewAssetDeploying || isNewAsset;
}

void DragRotHandler::OnPress() {
    clicking = canAccess();
    totalDownTime = Clock::Get().GameSeconds();
    touchPosition = Input::Get().PointerPosition();
}

void DragRotHandler::OnHold() {
    if (dragging) return FollowPointer();
    const bool isMoving = glm::distance(Input::Get().PointerPosition(), touchPosition) > touchDelta;
    const bool isZooming = Input::Get().Touches().size() > 1;
    if (isMoving || isZooming) clicking = false;
    if (!clicking || Clock::Get().GameSeconds() <= totalDownTime + longClickDuration) return;
    if (MayBeDragged()) DragEnable();
}

void DragRotHandler::OnRelease() {
    if (dragging) return DragDisable();
    // Leaves out this frame, which may be a long one: the finger was lifted at some time within it.
    const double seconds = Clock::Get().GameSeconds() - Clock::Get().FrameSeconds() - totalDownTime;
    // If the object can't be picked up, a long press is a tap, too.
    const bool isTap = clicking && (seconds < clickDuration || !MayBeDragged());
    clicking = false;
    if (!isTap || glm::distance(Input::Get().PointerPosition(), touchPosition) > touchDelta) return;
    const Ref<DragRotHandler> held = MoveRotateInventory::instance()->SelectedAssets;
    if (held)
        GameManager::instance()->FocusCameraPos(held->transform().Position(), true);
    else
        AssetClickedInPlayerFarm();
}

void DragRotHandler::AssetClickedInPlayerFarm() {
    const Ref<AssetOptionsUi> menu = AssetOptionsUi::instance();
    if (menu->isVFXRunning) return;
    Feedback::PlaySound("pop", 0.7F);
    tapActions->Run(object());
    menu->OpenAssetOptions(this);
    const AssetType type = Info().type;
    if (type != AssetType::Mill) {
        GameManager::instance()->FocusCameraPos(transform().Position(), type != AssetType::Crop);
    }
    if (IsInTutorial()) return tutorialPort.endTutorialStep(TutorialAction::Tapped, Info().id);
    if (!cropsPort.isSowing() && CanBeArranged(*this)) MoveRotateInventory::instance()->CurrentSelected(this);
}

// --- Drags -----------------------------------------------------------------------------------------------------------

/// While an object is chosen, only a new one from the barn can be picked up, as it still needs its first place.
bool DragRotHandler::MayBeDragged() const {
    if (MoveRotateInventory::instance()->SelectedAssets && !isNewAsset) return false;
    return CanBeMoved() && canAccess() && !IsInTutorial() && !cropsPort.isSowing();
}

void DragRotHandler::DragEnable() {
    clicking = false;
    dragging = true;
    lastKnownPos = transform().Position();
    if (IsWaitingForWater(*this)) return;  // the object stays: the release ends like a failed drop
    MoveRotateInventory::instance()->CurrentSelected(this);
    Feedback::Vibrate();
    SetColliderOn(false);
    GameManager::instance()->PauseCameraMovement();
    GameManager::instance()->gridSystem->ShowAvailableGridLinesByObject(Info().type);
}

void DragRotHandler::FollowPointer() {
    if (MoveRotateInventory::instance()->SelectedAssets != this)
        return;  // the object was never picked up, or a key has put it back
    const Ref<GameManager> farm = GameManager::instance();
    const Vec3 ground = CamMovement::GetScreenToWorldPoint();
    if (!SamePlace(ground, Vec3(0))) {
        const Vec3 cells = farm->gridSystem->GetNearbyGridPositionForInstance(Footprint()->carpetArea, ground);
        transform().SetPosition(SamePlace(cells, Vec3(0)) ? ground : cells);
    }
    if (IsNearScreenEdge(Input::Get().PointerPosition())) farm->MoveCamTowards(transform().Position(), true);
}

void DragRotHandler::DragDisable() {
    dragging = false;
    SetColliderOn(true);
    const Ref<GameManager> farm = GameManager::instance();
    const Ref<MoveRotateInventory> editor = MoveRotateInventory::instance();
    farm->gridSystem->HideAvailableGridLines();
    const Vec3 place = transform().Position();
    const bool isStillHeld = editor->SelectedAssets == this;
    if (isStillHeld && !SamePlace(place, lastKnownPos) && Footprint()->CanStandAt(place)) {
        editor->AskWhetherToMove();
    } else {
        Feedback::PlaySound("structurePlaced", 0.3F);
        transform().SetPosition(lastKnownPos);
        if (!editor->actionMade) editor->ModeChange(LayoutMode::None);
    }
    farm->ResumeCameraMovement();
    farm->FocusCameraPos(transform().Position(), true);
}

/// Ends the drag of an object that is removed, such as a new one that the player gives up: it gets no release.
void DragRotHandler::OnDisable() {
    if (std::exchange(dragging, false) && GameManager::exists()) GameManager::instance()->ResumeCameraMovement();
}

/// The collider is off during a drag, so that nothing reacts to the places that the object only passes.
void DragRotHandler::SetColliderOn(bool isOn) {
    if (const Ref<Collider> collider = GetComponent<Collider>()) collider->SetEnabled(isOn);
}

}  // namespace harvale
