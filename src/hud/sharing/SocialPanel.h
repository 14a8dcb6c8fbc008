#pragma once
/// Panel with links to the game's pages on social networks.

#include "core/Panel.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class SocialPanel : public SingletonMono<SocialPanel, Panel> {
    HARVALE_COMPONENT(SocialPanel)
public:
    /// Opens the page in the browser, outside the game.
    void OpenSocialLink(int linkIndex);

protected:
    void OnStart() override;

private:
    Needed<Button> backgroundCloseBtn;  ///< covers the screen around the card
    Needed<Button> hvArmyBtn;
    std::vector<std::string> socialUrls;  ///< URLs that begin with "/" are on the game's own site
};

}  // namespace harvale
