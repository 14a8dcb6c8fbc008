#pragma once
/// Reminds the player that the gifts of the tutorial last for some days only. It looks once a visit: two days before
/// their end it offers a pack, a day before it warns, and on the last day and the next it says so, unless he has
/// bought land by then. When they end while he plays, they go, and he hears of it as soon as he is free on his farm.

#include "core/Panel.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class TrialPack : public SingletonMono<TrialPack> {
    HARVALE_COMPONENT(TrialPack)
public:
    /// The land of a pack is his.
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

    std::vector<Ref<Panel>> trialPackScreen;  ///< it ends soon, the offer, it has ended
    Needed<Text> expiryPanelContent;
    Needed<Button> btnBuyAssets;  ///< when it has ended
    int currentScreenIndex = -1;
};

}  // namespace harvale
