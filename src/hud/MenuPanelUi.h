#pragma once
/// The farm's side menu: settings, profile, friends and the way out.

#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"
#include "hud/SideMenu.h"

namespace harvale {

class MenuPanelUi : public SingletonMono<MenuPanelUi, SideMenu> {
    HARVALE_COMPONENT(MenuPanelUi)
public:
    /// The button of the display that opens it.
    Ref<GameObject> GetHVMenuButton() const { return hvMenuButton; }
    /// Lifts that button above the shade of a tutorial, or puts it back.
    void OverRideSorting(bool value);
    /// The world map, whether or not the server allows it.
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
