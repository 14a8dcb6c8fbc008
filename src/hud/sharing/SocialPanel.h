#pragma once
/// Leads to the game's pages on social networks.

#include "core/Panel.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class SocialPanel : public SingletonMono<SocialPanel, Panel> {
    HARVALE_COMPONENT(SocialPanel)
public:
    /// Outside the game.
    void OpenSocialLink(int linkIndex);

protected:
    void OnStart() override;

private:
    Needed<Button> backgroundCloseBtn;  ///< all around the card
    Needed<Button> hvArmyBtn;
    std::vector<std::string> socialUrls;  ///< one that begins with "/" is on the game's own site
};

}  // namespace harvale
