#include "hud/LobbyMenuPanel.h"

#include "engine/ui/Canvas.h"
#include "hud/Lift.h"
#include "session/prompts/ExitPrompt.h"

namespace harvale {
namespace {

constexpr int orderAboveTutorial = 201;

}  // namespace

HARVALE_DEFINE_COMPONENT(LobbyMenuPanel, SideMenu, hvMenuButton, besideMenu, gap, howToPlayBtn, inviteEarnBtn,
                         gameSettingsBtn, communityBtn, exitGameBtn)

void LobbyMenuPanel::OnStart() {
    SideMenu::OnStart();
    exitGameBtn->onClick.Add([] { ExitPrompt::instance()->ShowExitPrompt(); });
}

void LobbyMenuPanel::OnSlide(float part) {
    if (!besideMenu) return;
    const RectTransform& whole = *besideMenu->object().parent()->rect();
    const float scale = besideMenu->object().GetComponentInParent<Canvas>()->Root().Scale();
    const float covered = (whole.WorldCorners()[3].x - openPos->WorldCorners()[0].x) / scale;
    const Vec2 inset{-part * (covered + gap), 0};
    if (glm::distance(besideMenu->OffsetMax(), inset) > 0.01F) besideMenu->SetOffsetMax(inset);
}

void LobbyMenuPanel::OverRideSorting(bool value) {
    value ? LiftElement(*hvMenuButton, orderAboveTutorial) : DropElement(*hvMenuButton);
}

}  // namespace harvale
