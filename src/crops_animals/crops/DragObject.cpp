#include "crops_animals/crops/DragObject.h"

#include "core/PopupPanel.h"
#include "core/ports/Tutorial.h"
#include "crops_animals/crops/CarriedTool.h"
#include "session/AssetIds.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(DragObject, Component, currentSelectedObject, hint, treeHint, disc, photo, countTxt)

void DragObject::OnFrame() {
    photo->SetGrey(!Tool().IsUsable());
    const std::string count = Tool().CountText();
    countTxt->object().SetActive(!count.empty());
    countTxt->SetText(count);
}

Vec2 DragObject::Middle() const {
    const std::array<Vec3, 4> corners = disc->rect().WorldCorners();
    return object().GetComponentInParent<Canvas>()->Root().WorldToScreen((corners[0] + corners[2]) / 2.0F);
}

/// Picks the tool up, unless this is the second press of a double tap. That was meant for the plot, where the card has
/// just opened: only a drag picks the tool up then.
void DragObject::OnPointerDown(const PointerEvent&) {
    isMeant = !Pointer::IsSecondPress();
    if (isMeant) PickUp();
}

void DragObject::OnBeginDrag(const PointerEvent&) {
    if (!isMeant) PickUp();
}

void DragObject::PickUp() {
    if (Tool().IsUsable()) CarriedTool::instance()->PickUp(this);
}

void DragObject::OnPointerUp(const PointerEvent&) {
    if (isMeant && !CarriedTool::instance()->IsCarried()) TellWhatIsMissing();
}

void DragObject::TellWhatIsMissing() const {
    if (Tool().IsUsable()) return;
    const PopupMessage message{
        .messageType = PopupMessageType::FAILURE, .isActionRequired = true, .actionType = PopupActionType::BUY};
    PopupMessage seeds = message, water = message;
    seeds.title = "YOU'RE OUT OF SEEDS!";
    seeds.message = "Create seed from Mining Station?";
    seeds.asset = AssetIds::CORN_SEEDS;
    water.title = "YOU'RE OUT OF WATER!";
    water.message = "Oops, there is no water available for growing crops/trees";
    water.asset = AssetIds::WATER;
    if (Tool().IsSeed()) PopupPanel::instance()->SetMessage(seeds);
    if (Tool().IsWater()) PopupPanel::instance()->SetMessage(water);
    if (IsInTutorial()) tutorialPort.endTutorialStep(TutorialAction::Chosen, Tool().assetId);
}

}  // namespace harvale
