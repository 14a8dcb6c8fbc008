#include "hud/LobbyController.h"

#include "core/PanelRegistry.h"
#include "core/PopupPanel.h"
#include "core/constants/PanelNames.h"
#include "core/ports/Crops.h"
#include "core/ports/FarmScene.h"
#include "core/ports/ShownFarm.h"
#include "farm/placing/AssetOptionsUi.h"
#include "farm/placing/FarmCard.h"
#include "farm/placing/MoveRotateInventory.h"
#include "farm/placing/ToolTip.h"
#include "hud/BottomSwipeMenuUi.h"
#include "hud/FloatingUIHandler.h"
#include "hud/Lobby.h"
#include "hud/LobbyMenuPanel.h"
#include "hud/MenuPanelUi.h"
#include "hud/PortfolioUi.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(LobbyController, Component,
                                      (UpdateCommonUI, HideCommonUI, ShowCommonUI, HideBottomSwipeInteraction,
                                       ShowBottomSwipeInteraction, HideFarmCenterInteraction,
                                       ShowFarmCenterInteraction),
                                      taskButtons)

/// Hides the display on the practice farm: the tutorial shows each part when it explains it.
void LobbyController::OnStart() {
    if (shownFarm != FarmType::ROSE_FARM) return;
    HideCommonUI();
    FloatingUIHandler::instance()->HideAllPanel();
}

// --- What shows ------------------------------------------------------------------------------------------------------

void LobbyController::OnLateFrame() {
    Lobby& lobby = *Lobby::instance();
    lobby.isOpened = Lobby::IsInLobby() && !PanelRegistry::IsOpen(PanelNames::FEED_MILL);
    if (!lobby.isOpened) LobbyMenuPanel::instance()->Close();  // a notice may have taken the player out of the lobby
    isFarmBusy = IsFarmBusy();
    for (HudElement* piece : HudElement::All()) piece->Show(Shows(*piece));
    RenewLobby();
}

bool LobbyController::Shows(const HudElement& piece) const {
    if (isStageTaken || IsBehindToast(piece)) return false;
    if (shownFarm != FarmType::PLAYER_FARM) return shownFarm == FarmType::ROSE_FARM && piece.servesTutorial;
    const bool isWalking = farmScenePort.isThirdPersonView() && !Lobby::IsInLobby();
    if (isWalking && !piece.servesWalks) return false;
    const bool isSideMenuOpen = MenuPanelUi::instance()->isOpen || LobbyMenuPanel::instance()->isOpen;
    if (piece.hidesBehindSideMenu && isSideMenuOpen) return false;
    const bool isSideMenuClosing = MenuPanelUi::instance()->isClosing || LobbyMenuPanel::instance()->isClosing;
    if (piece.waitsForSideMenu && isSideMenuClosing) return false;
    if (piece.hidesBehindBottomMenu && BottomSwipeMenuUi::instance()->IsExpanded()) return false;
    switch (piece.place) {
        case HudElement::Place::Farm:
            return !isFarmBusy && !Lobby::IsInLobby();
        case HudElement::Place::Lobby:
            return Lobby::instance()->isOpened;
        case HudElement::Place::Both:
            return !isFarmBusy;
    }
    return false;
}

/// True while a toast or tooltip covers the piece. `PortfolioUi` stays visible while it is unfolded.
bool LobbyController::IsBehindToast(const HudElement& piece) {
    if (!piece.hidesBehindToast || (!PopupPanel::IsToastShown() && !ToolTip::IsAnyShown())) return false;
    const Ref<PortfolioUi> chip = PortfolioUi::instance();
    return !chip->isPortfolioSelected || !chip->object().IsBelow(piece.object());
}

/// True while something needs the whole screen: a panel, the card or menu of a farm object, an object that is being
/// moved, or a tool in the player's hand, such as seeds.
bool LobbyController::IsFarmBusy() {
    return PanelRegistry::IsAnyOpenThat(&RegisteredPanel::hidesDisplay) || FarmCard::IsAnyShown() ||
           (AssetOptionsUi::exists() && AssetOptionsUi::instance()->isOpened) ||
           (MoveRotateInventory::exists() && MoveRotateInventory::instance()->SelectedAssets) || cropsPort.isSowing();
}

/// Raises `onRenewed` when the lobby opens, and when a panel over it closes, which may have changed what the lobby
/// shows.
void LobbyController::RenewLobby() {
    const bool isPanelOpen = PanelRegistry::IsAnyOpenThat(&RegisteredPanel::hidesDisplay);
    const bool hasClosed = std::exchange(wasPanelOpen, isPanelOpen) && !isPanelOpen;
    Lobby& lobby = *Lobby::instance();
    if (std::exchange(lobby.isStale, false) || (hasClosed && lobby.isOpened)) lobby.onRenewed.Raise();
}

// --- By hand ---------------------------------------------------------------------------------------------------------

void LobbyController::HideCommonUI() {
    HideBottomSwipeInteraction();
    HideFarmCenterInteraction();
}

void LobbyController::ShowCommonUI() {
    ShowBottomSwipeInteraction();
    ShowFarmCenterInteraction();
}

void LobbyController::HideBottomSwipeInteraction() {
    BottomSwipeMenuUi::instance()->DisableBottomSwipeHolder();
}

void LobbyController::ShowBottomSwipeInteraction() {
    BottomSwipeMenuUi::instance()->EnableBottomSwipeHolder();
}

void LobbyController::ShowTasks(bool isShown) {
    for (const Ref<GameObject>& button : taskButtons) button->SetActive(isShown);
}

}  // namespace harvale
