#include "minigames/hub/SignBoardTrigger.h"

#include "core/PanelRegistry.h"
#include "core/ports/ShownFarm.h"
#include "farm/scene/GameManager.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SignBoardTrigger, Stand, panel)
HARVALE_DEFINE_COMPONENT(FishingSignBoardTrigger, SignBoardTrigger)
HARVALE_DEFINE_COMPONENT(SeedingSignBoardTrigger, SignBoardTrigger)
HARVALE_DEFINE_COMPONENT(WhackAMoleTrigger, SignBoardTrigger)

/// False on other farms, and while the player walks behind the farmer, looks at a shed or places a new object.
bool SignBoardTrigger::IsTappable() const {
    const Ref<GameManager> farm = GameManager::instance();
    const bool isBusy = farm && (farm->isCameraTPPView || farm->isPanelEnabled || farm->isNewAssetDeploying);
    return shownFarm == FarmType::PLAYER_FARM && !isBusy;
}

void SignBoardTrigger::Open() {
    PanelRegistry::Open(panel);
}

}  // namespace harvale
