#include "minigames/hub/SignBoardTrigger.h"

#include "core/HV_Core.h"
#include "core/PanelRegistry.h"
#include "core/ports/ShownFarm.h"
#include "engine/input/Input.h"
#include "farm/scene/GameManager.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SignBoardTrigger, Component, panel, touchDelta, onClick, touchPosition)
HARVALE_DEFINE_COMPONENT(FishingSignBoardTrigger, SignBoardTrigger)
HARVALE_DEFINE_COMPONENT(SeedingSignBoardTrigger, SignBoardTrigger)
HARVALE_DEFINE_COMPONENT(WhackAMoleTrigger, SignBoardTrigger)

namespace {

/// Walks behind the farmer, open sheds and new objects that look for their place keep all taps to themselves.
bool IsFarmBusy() {
    const Ref<GameManager> farm = GameManager::instance();
    return farm && (farm->isCameraTPPView || farm->isPanelEnabled || farm->isNewAssetDeploying);
}

}  // namespace

void SignBoardTrigger::OnPress() {
    if (shownFarm != FarmType::PLAYER_FARM || IsFarmBusy() || HV_Core::IsPointerOverUIObject()) return;
    onClick = true;
    touchPosition = Input::Get().PointerPosition();
}

void SignBoardTrigger::OnHold() {
    if (glm::distance(Input::Get().PointerPosition(), touchPosition) > touchDelta) onClick = false;
}

void SignBoardTrigger::OnRelease() {
    const bool isTap = std::exchange(onClick, false) && !HV_Core::IsPointerOverUIObject();
    touchPosition = Vec2(0);
    if (isTap) PanelRegistry::Open(panel);
}

}  // namespace harvale
