#include "lobby/Components.h"

#include "core/ports/News.h"
#include "engine/scene/ComponentType.h"
#include "farm/placing/TapActions.h"
#include "lobby/invitations/InviteEarnHistoryItem.h"
#include "lobby/invitations/InviteEarnUi.h"
#include "lobby/invitations/ReferralPopUi.h"
#include "lobby/invitations/ReferralStage.h"
#include "lobby/levels/LeaderboardCard.h"
#include "lobby/levels/XPLevelNumber.h"
#include "lobby/levels/XPLevelStat.h"
#include "lobby/levels/XPLevelUpButton.h"
#include "lobby/levels/XPLevelUpController.h"
#include "lobby/levels/XPLevelUpDetailedView.h"
#include "lobby/levels/XPLevelUpDoneView.h"
#include "lobby/levels/XPRank.h"
#include "lobby/map/MapController.h"
#include "lobby/map/MapUiController.h"
#include "lobby/news/InGameNotificationUi.h"
#include "lobby/news/NewsEventItem.h"
#include "lobby/news/NewsEventsPanelUi.h"
#include "lobby/news/PopupCard.h"
#include "lobby/news/PopupStack.h"
#include "lobby/news/PopupSwipe.h"
#include "lobby/rating/RateUsPanel.h"
#include "lobby/settings/GameSettingsUi.h"
#include "lobby/settings/HowToPlayUi.h"
#include "lobby/tasks/ShortTaskView.h"
#include "lobby/tasks/TaskCount.h"
#include "lobby/tasks/TaskListItem.h"
#include "lobby/tasks/TaskListManager.h"
#include "lobby/tasks/TaskListUi.h"
#include "lobby/visits/CoPlayerCrop.h"
#include "lobby/visits/CoPlayerFarmSetup.h"
#include "lobby/visits/CoPlayerFarmStoragePanel.h"
#include "lobby/visits/CoPlayerFarmUiController.h"
#include "lobby/visits/CoPlayerInventoryAssetCard.h"
#include "lobby/visits/CoPlayerShedPanel.h"
#include "lobby/visits/SelectObject.h"
#include "session/SessionEvents.h"

namespace harvale {
namespace {

/// Passes notices on to the news panel. Only the farm has one: elsewhere they are dropped.
void ConnectNews() {
    newsPort.addFarmNotification = [](const PopupMessage& notice) {
        if (NewsEventsPanelUi::exists()) NewsEventsPanelUi::instance()->AddFarmNotification(notice);
    };
    newsPort.addFarmActionNotification = [](const FarmActionNotice& notice) {
        if (NewsEventsPanelUi::exists()) NewsEventsPanelUi::instance()->AddFarmActionNotification(notice);
    };
    newsPort.removeFarmNotification = [](Ref<GameObject> row) {
        if (NewsEventsPanelUi::exists()) NewsEventsPanelUi::instance()->RemoveFarmNotification(row);
    };
    newsPort.showPopupStack = [] { return PopupStack::exists() && PopupStack::instance()->Show(); };
    newsPort.hidePopupStack = [] {
        if (PopupStack::exists()) PopupStack::instance()->Hide();
    };
}

}  // namespace

void RegisterLobbyFeaturesComponents() {
    RegisterComponents<InviteEarnHistoryItem, InviteEarnUi, ReferralPopUi, ReferralStage>();
    RegisterComponents<LeaderboardCard, XPLevelNumber, XPLevelStat, XPLevelUpButton, XPLevelUpController,
                       XPLevelUpDetailedView, XPLevelUpDoneView, XPRank>();
    RegisterComponents<MapController, MapLand, MapMarker, MapUiController, WorldMapView>();
    RegisterComponents<CoPlayerCrop, CoPlayerFarmSetup, CoPlayerFarmStoragePanel, CoPlayerFarmUiController,
                       CoPlayerInventoryAssetCard, CoPlayerShedPanel, HighlightObject, SelectObject>();
    RegisterComponents<InGameNotificationUi, NewsEventItem, NewsEventsPanelUi, NewsTab, PopupCard, PopupStack,
                       PopupSwipe>();
    RegisterComponents<ShortTaskView, TaskCount, TaskListItem, TaskListManager, TaskListUi>();
    RegisterComponents<GameSettingsUi, HowToPlayUi, VideoCard, RateUsPanel>();
}

void ConnectLobbyFeatures() {
    ConnectNews();
    onSignOut->Add([] { XPLevelUpController::levelToCelebrate = 0; });
    tapActions->Add(AssetType::tutorialStand, [](GameObject&) { HowToPlayUi::instance()->Open(); });
}

}  // namespace harvale
