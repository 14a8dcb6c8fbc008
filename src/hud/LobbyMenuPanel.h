#pragma once
/// The lobby's side menu.

#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"
#include "hud/SideMenu.h"

namespace harvale {

class LobbyMenuPanel : public SingletonMono<LobbyMenuPanel, SideMenu> {
    HARVALE_COMPONENT(LobbyMenuPanel)
public:
    Ref<GameObject> GetHVMenuButton() const { return hvMenuButton; }
    void OverRideSorting(bool value);

protected:
    void OnStart() override;
    void OnSlide(float part) override;

private:
    Ref<GameObject> hvMenuButton;
    Ref<RectTransform> besideMenu;  ///< becomes narrower at its right to make room for the menu
    float gap = 56;
    Ref<Button> howToPlayBtn, inviteEarnBtn, gameSettingsBtn, communityBtn, exitGameBtn;
};

}  // namespace harvale
