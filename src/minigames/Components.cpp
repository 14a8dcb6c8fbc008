#include "minigames/Components.h"

#include "engine/scene/ComponentType.h"
#include "minigames/fishing/FishingSignPanel.h"
#include "minigames/hub/SignBoardTrigger.h"

namespace harvale {

void RegisterMiniGamesComponents() {
    RegisterComponents<FishingSignBoardTrigger, SeedingSignBoardTrigger, WhackAMoleTrigger>();
    RegisterComponents<FishingSignPanel>();
}

void ConnectMiniGames() {}

}  // namespace harvale
