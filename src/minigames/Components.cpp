#include "minigames/Components.h"

#include "core/constants/FeatureIdConst.h"
#include "core/ports/Features.h"
#include "engine/scene/ComponentType.h"
#include "farm/placing/TapActions.h"
#include "hud/PanelButton.h"
#include "minigames/events/LobbySeasonalEventsCards.h"
#include "minigames/events/SeasonalEventCard.h"
#include "minigames/events/SeasonalEventPanel.h"
#include "minigames/events/SeasonalEventQuestCard.h"
#include "minigames/events/SeasonalEventRewardItemCard.h"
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
#include "minigames/fishing/HowToPlay.h"
#include "minigames/fishing/LakeLand.h"
#include "minigames/fishing/LakeLeaderboards.h"
#include "minigames/fishing/LakeUi.h"
#include "minigames/fishing/MiningJobFishingTask.h"
#include "minigames/fishing/PrivateTournaments.h"
#include "minigames/fishing/SpeedTournament.h"
#include "minigames/hub/LeaderBoardItem.h"
#include "minigames/hub/QuestWinningPopup.h"
#include "minigames/hub/RankLine.h"
#include "minigames/hub/SeedingMiniGamePanel.h"
#include "minigames/hub/SignBoardTrigger.h"
#include "minigames/hub/WhackAMolePanel.h"
#include "minigames/leaderboards/GameBoard.h"
#include "minigames/leaderboards/MiniGamesLeaderboard.h"
#include "minigames/seeding/SG_LoadingBar.h"
#include "minigames/seeding/SG_Seed.h"
#include "minigames/seeding/SG_TapToSeed.h"
#include "minigames/seeding/SG_Timer.h"
#include "minigames/seeding/SG_UiHandler.h"
#include "minigames/seeding/SeedingGameDrone.h"
#include "minigames/seeding/SeedingGameManager.h"
#include "minigames/spinwheel/SpinWheel.h"
#include "minigames/spinwheel/SpinWheelUI.h"
#include "minigames/spinwheel/SpinwheelLobbyButtonChecker.h"
#include "minigames/whackamole/InputManager.h"
#include "minigames/whackamole/MoleAudioManager.h"
#include "minigames/whackamole/MoleGameManager.h"
#include "minigames/whackamole/MoleManager.h"
#include "minigames/whackamole/UiManager.h"

namespace harvale {

void RegisterMiniGamesComponents() {
    RegisterComponents<FishingSignBoardTrigger, SeedingSignBoardTrigger, WhackAMoleTrigger>();
    RegisterComponents<FishingSignPanel, BaitFishingSignPanel, FishingTournamentDetailsPrefab, LeaderBoardItem,
                       RankLine, QuestWinningPopup>();
    RegisterComponents<LakeUi, RoundDisplay, LakeRound, SpeedTournament, PrivateTournaments, LakeLeaderboards,
                       HowToPlay, MiningJobFishingTask>();
    RegisterComponents<HookThrow, GrabFishing, DistanceJoint3D, FishingPointManager, GameDataLogs, FishAi,
                       FishAiManager>();
    RegisterComponents<LakeLand, Bezier3D, ControlPoint, ForceItem, FishingRodString, FishingCamera, FisherMan,
                       FisherManAnimation>();
    RegisterComponents<SeedingMiniGamePanel, WhackAMolePanel>();
    RegisterComponents<SeedingGameManager, SeedingGameDrone, SG_Seed, SG_TapToSeed, SG_Timer, SG_LoadingBar,
                       SG_UiHandler>();
    RegisterComponents<SeasonalEventPanel, SeasonalEventQuestCard, SeasonalEventRewardItemCard, SeasonalEventCard,
                       LobbySeasonalEventsCards>();
    RegisterComponents<MiniGamesLeaderboard, GameBoard>();
    RegisterComponents<SpinWheel, SpinWheelUI, SpinwheelLobbyButtonChecker>();
    RegisterComponents<InputManager, Mole, MoleAudioManager, MoleGameManager, MoleManager, UiManager>();
}

void ConnectMiniGames() {
    tapActions->Add(AssetType::SpinWheel, [](GameObject&) {
        if (MayUseFeature(FeatureIdConst::FEATURE_SPIN_THE_WHEEL)) SpinWheelUI::instance()->Open();
    });
    lakePort.nameFishingFeature = [](const std::string& featureName) {
        if (LakeUi::exists()) LakeUi::instance()->UpdateMaintenancePopupHeaderWithFeatureName(featureName);
    };
}

}  // namespace harvale
