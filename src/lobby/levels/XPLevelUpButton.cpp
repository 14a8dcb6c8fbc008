/*
 * Hands one standing to all the level buttons in the world, each of which copies it into its own
 * texts and bar.
 */
#include "lobby/levels/XPLevelUpButton.h"

#include "engine/scene/World.h"
#include "lobby/levels/XPLevelUpDetailedView.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(XPLevelUpButton, Component, viewButton, levelParts, filling, level, leagueText,
                         levelProgressText)

void XPLevelUpButton::ShowAll(const std::optional<XPStanding>& standing) {
    for (const Ref<XPLevelUpButton>& button : World::Get().FindAll<XPLevelUpButton>(true)) {
        for (const Ref<GameObject>& part : button->levelParts) part->SetActive(standing.has_value());
        button->viewButton->SetInteractable(standing.has_value());
        // Without a standing the old texts stay in place, but `levelParts` are already hidden by
        // then.
        if (standing) button->SetupData(*standing);
    }
}

void XPLevelUpButton::OnStart() {
    // Bound once at the start; whether a tap gets through is left to SetInteractable in ShowAll.
    viewButton->onClick.Add([] { XPLevelUpDetailedView::instance()->Open(); });
}

void XPLevelUpButton::SetupData(const XPStanding& standing) {
    level->SetText(std::to_string(standing.current.level));
    leagueText->SetText(standing.current.league);
    levelProgressText->SetText(standing.Points());
    filling->SetFillAmount(standing.Progress());
}

}  // namespace harvale
