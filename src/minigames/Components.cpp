#include "minigames/Components.h"

#include "core/ports/Features.h"
#include "engine/scene/ComponentType.h"
#include "minigames/fishing/BaitFishingSignPanel.h"
#include "minigames/fishing/Bezier3D.h"
#include "minigames/fishing/DistanceJoint3D.h"
#include "minigames/fishing/FishAi.h"
#include "minigames/fishing/FishAiManager.h"
#include "minigames/fishing/FisherMan.h"
#include "minigames/fishing/FisherManAnimation.h"
#include "minigames/fishing/FishingCamera.h"
#include "minigames/fishing/FishingRodString.h"
#include "minigames/fishing/FishingSignPanel.h"
#include "minigames/fishing/FishingTournamentDetailsPrefab.h"
#include "minigames/fishing/GameDataLogs.h"
#include "minigames/fishing/GrabFishing.h"
#include "minigames/fishing/HookThrow.h"
#include "minigames/fishing/LakeLand.h"
#include "minigames/fishing/LakeUi.h"
#include "minigames/fishing/MiningJobFishingTask.h"
#include "minigames/hub/LeaderBoardItem.h"
#include "minigames/hub/QuestWinningPopup.h"
#include "minigames/hub/SeedingMiniGamePanel.h"
#include "minigames/hub/SignBoardTrigger.h"
#include "minigames/hub/WhackAMolePanel.h"
#include "minigames/whackamole/InputManager.h"
#include "minigames/whackamole/MoleAudioManager.h"
#include "minigames/whackamole/MoleGameManager.h"
#include "minigames/whackamole/MoleManager.h"
#include "minigames/whackamole/UiManager.h"

namespace harvale {

void RegisterMiniGamesComponents() {
    RegisterComponents<FishingSignBoardTrigger, SeedingSignBoardTrigger, WhackAMoleTrigger>();
    RegisterComponents<FishingSignPanel, BaitFishingSignPanel, FishingTournamentDetailsPrefab, LeaderBoardItem,
                       QuestWinningPopup, LakeUi, MiningJobFishingTask>();
    RegisterComponents<HookThrow, GrabFishing, DistanceJoint3D, FishingPointManager, GameDataLogs, FishAi,
                       FishAiManager>();
    RegisterComponents<LakeLand, Bezier3D, ControlPoint, ForceItem, FishingRodString, FishingCamera, FisherMan,
                       FisherManAnimation>();
    RegisterComponents<SeedingMiniGamePanel, WhackAMolePanel>();
    RegisterComponents<InputManager, Mole, MoleAudioManager, MoleGameManager, MoleManager, UiManager>();
}

void ConnectMiniGames() {
    LakeUi::RememberPortfolio();
    lakePort.nameFishingFeature = [](const std::string& featureName) {
        if (LakeUi::exists()) LakeUi::instance()->UpdateMaintenancePopupHeaderWithFeatureName(featureName);
    };
}

}  // namespace harvale
