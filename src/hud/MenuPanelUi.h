#pragma once
/// The farm's side menu: settings, profile, friends and the way out.

#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"
#include "hud/SideMenu.h"

namespace harvale {

class MenuPanelUi : public SingletonMono<MenuPanelUi, SideMenu> {
    HARVALE_COMPONENT(MenuPanelUi)
public:
    /// The button that opens this menu.
    Ref<GameObject> GetHVMenuButton() const { return hvMenuButton; }
    /// Draws that button in front of a tutorial's shade, or puts it back.
    void OverRideSorting(bool value);
    /// Opens the world map, without asking whether the server has visits switched on.
    void OpenMap();

protected:
    void OnClaimed() override;
    void OnStart() override;
    void OnOpened() override;

private:
    void OpenVisitFriends();
    void OpenExitGamePanel();

    Ref<GameObject> hvMenuButton;
    Ref<Button> closeBtn, howToPlayBtn, inviteEarnBtn, gameSettingsBtn, visitFriendsBtn, profileBtn, exitGameBtn;
};

}  // namespace harvale
