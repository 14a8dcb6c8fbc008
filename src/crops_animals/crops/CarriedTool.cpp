#include "crops_animals/crops/CarriedTool.h"

#include <algorithm>

#include "core/ImageLoadHelper.h"
#include "crops_animals/crops/CropDetailedPanel.h"
#include "crops_animals/crops/CropHint.h"
#include "crops_animals/crops/SeedInHand.h"
#include "crops_animals/crops/TractorQueue.h"
#include "engine/input/Input.h"
#include "engine/world/PointerOnColliders.h"
#include "farm/placing/Feedback.h"
#include "farm/placing/MoveRotateInventory.h"
#include "farm/scene/GameManager.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(CarriedTool, Component, holder, toolImage, toolCount, toolCountText)

/// The farm lies free while the player works: its tray and the footprint of the tapped plot go.
void CarriedTool::PickUp(Ref<DragObject> next, Ref<Crop> plot) {
    tool = next;
    target = plot;
    *seedInHand = tool->Tool().seed;
    tool->ShowAtHome(false);
    holder->SetActive(true);
    toolImage->SetAddress(tool->Picture().address());
    toolImage->SetIcon(tool->Picture().icon);
    Follow();
    MoveRotateInventory::instance()->ModeChange(LayoutMode::None);
    GameManager::instance()->PauseCameraMovement();
    Feedback::Vibrate();
}

void CarriedTool::OnFrame() {
    if (!IsCarried()) return;
    const Input& input = Input::Get();
    if (tool->Tool().IsUsable()) {
        Follow();
        const Ref<GameObject> below = PointerOnColliders::ObjectAt(input.PointerPosition());
        if (below) Pass(below->GetComponent<Crop>());
    }
    if (input.IsPointerReleased() || !input.IsPointerHeld()) PutDown();
}

void CarriedTool::Follow() {
    const std::optional<Vec2> point = Canvas::PointOn(rect(), Input::Get().PointerPosition());
    if (point) holder->rect()->SetAnchoredPosition(*point);
    const std::string count = tool->Tool().CountText();
    toolCount->SetActive(!count.empty());
    toolCountText->SetText(count);
}

void CarriedTool::Pass(const Ref<Crop>& plot) {
    if (!plot || (passed.empty() && plot != target)) return;
    if (plot->isTree != target->isTree || std::find(passed.begin(), passed.end(), plot) != passed.end()) return;
    if (passed.empty()) BeginWork();
    passed.push_back(plot);
    if (plot->GetState() == tool->Tool().worksOn) WorkOn(*plot);
}

void CarriedTool::BeginWork() {
    CropDetailedPanel::instance()->Close();
    CropHint::instance()->Learn(tool->Tool());
}

void CarriedTool::WorkOn(Crop& plot) {
    const CropTool& own = tool->Tool();
    if (own.IsSeed())
        plot.Sow(*own.seed);
    else if (own.IsWater())
        plot.WaterCrop();
    else if (own.kind == DragObjectSelector::Tractor)
        Gather(plot);
    else
        plot.SelectCrop();
}

void CarriedTool::Gather(Crop& field) {
    field.EnableLoadStateForTractorHarvest();
    gathered.push_back(field);
}

void CarriedTool::PutDown() {
    holder->SetActive(false);
    seedInHand->reset();
    passed.clear();
    TractorQueue::instance()->SetCropList(std::exchange(gathered, {}));
    GameManager::instance()->ResumeCameraMovement();
    CropDetailedPanel::instance()->Close();
    tool->ShowAtHome(true);
    tool->TellWhatIsMissing();
}

}  // namespace harvale
