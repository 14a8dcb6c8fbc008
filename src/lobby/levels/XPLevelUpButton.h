#pragma once
/// The player's level on the farm's chip; a tap opens the XP panel.

#include "engine/ui/Button.h"
#include "lobby/levels/XPStanding.h"

namespace harvale {

class XPLevelUpButton : public Component {
    HARVALE_COMPONENT(XPLevelUpButton)
public:
    /// Updates all these buttons. Without a standing, they hide the level and are disabled.
    static void ShowAll(const std::optional<XPStanding>& standing);

protected:
    void OnStart() override;

private:
    void SetupData(const XPStanding& standing);

    Needed<Button> viewButton;
    std::vector<Ref<GameObject>> levelParts;  ///< hidden while no level is known
    Needed<Image> filling;
    Needed<Text> level, leagueText, levelProgressText;
};

}  // namespace harvale
