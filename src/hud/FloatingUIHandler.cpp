#include "hud/FloatingUIHandler.h"

#include "farm/scene/GameManager.h"
#include "hud/Lobby.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(FloatingUIHandler, Component,
                                      (GoToLobby, EnableFloatingPanel, DisableFloatingPanel, EnablePanelByIndex,
                                       HideAllPanel, RevealAllPanel),
                                      notificationBellButton, jobsButton, lobbyHomeBtn, notificationCountText,
                                      notificationCountHolder, notificationBellTransform, floatingPanelContentHolders)

void FloatingUIHandler::OnStart() {
    if (lobbyHomeBtn) lobbyHomeBtn->onClick.Add([this] { GoToLobby(); });
}

void FloatingUIHandler::GoToLobby() {
    GameManager::instance()->CloseIfAnyPanelOpened();
    Lobby::instance()->EnterLobby();
}

void FloatingUIHandler::EnablePanelByIndex(int index) {
    EnableFloatingPanel();
    HideAllPanel();
    if (const Ref<GameObject> panel = object().Child(size_t(index))) panel->SetActive(true);
}

void FloatingUIHandler::ShowHolders(bool isShown) const {
    for (const Ref<GameObject>& holder : floatingPanelContentHolders) holder->SetActive(isShown);
}

void FloatingUIHandler::ShowChildren(bool isShown) const {
    for (GameObject* panel : object().children()) panel->SetActive(isShown);
}

}  // namespace harvale
