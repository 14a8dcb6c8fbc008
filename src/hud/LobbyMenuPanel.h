#pragma once
/// The lobby's side menu.

#include "engine/scene/Singletons.h"
#include "hud/SideMenu.h"

namespace harvale {

class LobbyMenuPanel : public SingletonMono<LobbyMenuPanel, SideMenu> {
    HARVALE_COMPONENT(LobbyMenuPanel)
public:
    Ref<GameObject> GetHVMenuButton() const { return hvMenuButton; }
    void OverRideSorting(bool value);

protected:
    void OnStart() override;

private:
    Ref<GameObject> hvMenuButton;
    Ref<Button> howToPlayBtn, inviteEarnBtn, gameSettingsBtn, communityBtn, exitGameBtn;
};

}  // namespace harvale
