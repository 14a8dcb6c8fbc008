#include "hud/LobbyMenuPanel.h"

#include "hud/Lift.h"
#include "session/prompts/ExitPrompt.h"

namespace harvale {
namespace {

constexpr int orderAboveTutorial = 201;

}  // namespace

HARVALE_DEFINE_COMPONENT(LobbyMenuPanel, SideMenu, hvMenuButton, howToPlayBtn, inviteEarnBtn, gameSettingsBtn,
                         communityBtn, exitGameBtn)

void LobbyMenuPanel::OnStart() {
    SideMenu::OnStart();
    exitGameBtn->onClick.Add([] { ExitPrompt::instance()->ShowExitPrompt(); });
}

void LobbyMenuPanel::OverRideSorting(bool value) {
    value ? LiftElement(*hvMenuButton, orderAboveTutorial) : DropElement(*hvMenuButton);
}

}  // namespace harvale
