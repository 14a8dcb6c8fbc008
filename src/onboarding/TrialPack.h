#pragma once
/// Reminds the player that the tutorial's gifts last only some days. It checks once in each visit: 2 days before the
/// end it offers a pack, and 1 day before it warns. On the day of the end and the day after, it says that the gifts
/// have ended, unless the player has bought land. If they end during a visit, it says so once he is free on his farm.

#include "core/Panel.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class TrialPack : public SingletonMono<TrialPack> {
    HARVALE_COMPONENT(TrialPack)
public:
    /// True when the player has the land that a pack brings.
    static bool IsAnyPacksPurchased();

    // What the buttons of the screens call

    void Close() { changeScreen(-1); }
    void OpenStore();
    void OpenPacksInShop();
    void OpenSocialPanel();

protected:
    void OnStart() override;

private:
    Routine DisplayTrialPackExpiryPopup(std::string tutorialEnd);
    void changeScreen(int screen);

    std::vector<Ref<Panel>> trialPackScreen;  ///< for the warning, the offer and the end of the gifts
    Needed<Text> expiryPanelContent;
    Needed<Button> btnBuyAssets;  ///< on the screen for the end of the gifts
    int currentScreenIndex = -1;
};

}  // namespace harvale
