#include "hud/Components.h"

#include "core/ports/Lobby.h"
#include "core/ports/Tutorial.h"
#include "engine/scene/ComponentType.h"
#include "hud/BottomSwipeMenuUi.h"
#include "hud/FloatingBanner.h"
#include "hud/FloatingUIHandler.h"
#include "hud/GoalMark.h"
#include "hud/HVXUnlock.h"
#include "hud/HudElement.h"
#include "hud/Lobby.h"
#include "hud/LobbyAssetCountDisplay.h"
#include "hud/LobbyController.h"
#include "hud/LobbyMenuPanel.h"
#include "hud/LobbyPortfolio.h"
#include "hud/LobbyPortfolioDetailedView.h"
#include "hud/MenuPanelUi.h"
#include "hud/PanelButton.h"
#include "hud/PanelController.h"
#include "hud/PortfolioText.h"
#include "hud/PortfolioUi.h"
#include "hud/Spotlight.h"
#include "hud/sharing/SocialPanel.h"
#include "hud/sharing/SocialSharingData.h"
#include "hud/sharing/SocialSharingManager.h"
#include "hud/sharing/SocialSharingUi.h"
#include "hud/tours/AssetConsumptionOnboarding.h"
#include "hud/tours/Hint.h"
#include "hud/tours/OnBoardingHandler.h"
#include "hud/tours/TabTour.h"
#include "hud/tours/TourScreen.h"
#include "hud/tours/WeedRemovalOnboarding.h"
#include "session/SessionEvents.h"

namespace harvale {

void RegisterHudComponents() {
    RegisterComponents<SideMenu, BottomSwipeMenuUi, HudElement, FloatingBanner, FloatingUIHandler, HVXUnlock, Lobby,
                       LobbyAssetCountDisplay, LobbyController, LobbyMenuPanel, LobbyPortfolio,
                       LobbyPortfolioDetailedView, MenuPanelUi, PanelButton, PanelController, PortfolioText,
                       PortfolioUi>();
    RegisterComponents<SocialPanel, SocialSharingManager, SocialSharingUi>();
    RegisterComponents<AssetMineOnboard, HVXMiningOnBoardingHandler, HvxMineOnboard, ShHouseOnboard>();
    RegisterComponents<AssetConsumptionOnboarding, AssetMiningOnboarding, AvatarJobsOnboarding, AvatarStatusOnboarding,
                       InventoryOnBoarding, NotificationOnboarding, RestoreAnimalBarnOnboarding,
                       RestoreAnimalShedOnboarding, ShopOnboardingUi, WalletOnboarding, WeedRemovalOnboarding>();
    RegisterComponents<GoalMark, Spotlight, TourScreen>();
}

void ConnectHud() {
    onSignOut->Add([] { SocialSharingData::Get() = {}; });
    tutorialPort.mayTouch = &Spotlight::LetsTouch;
    lobbyPort.isInLobby = [] { return Lobby::IsInLobby(); };
    lobbyPort.leaveLobby = [] {
        if (Lobby::exists()) Lobby::instance()->UpdatePlayerState(Lobby::PlayerState::Farm);
    };
    lobbyPort.enterFarm = [] {
        if (Lobby::IsInLobby()) Lobby::instance()->GotoFarmFromLobby();
    };
}

}  // namespace harvale
