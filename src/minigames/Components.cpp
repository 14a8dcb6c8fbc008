#include "minigames/Components.h"

#include "engine/scene/ComponentType.h"
#include "minigames/fishing/FishingSignPanel.h"
#include "minigames/hub/SeedingMiniGamePanel.h"
#include "minigames/hub/SignBoardTrigger.h"
#include "minigames/hub/WhackAMolePanel.h"

namespace harvale {

void RegisterMiniGamesComponents() {
    RegisterComponents<FishingSignBoardTrigger, SeedingSignBoardTrigger, WhackAMoleTrigger>();
    RegisterComponents<FishingSignPanel>();
    RegisterComponents<SeedingMiniGamePanel, WhackAMolePanel>();
}

void ConnectMiniGames() {}

}  // namespace harvale
