#pragma once
/// Pages that tell how to fish, one after the other, for each way of fishing.

#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"

namespace harvale {

class HowToPlay : public SingletonMono<HowToPlay> {
    HARVALE_COMPONENT(HowToPlay)
public:
    void OpenFishingHowToPlay() { Open(howToPlayeFishingHolder); }
    void OpenBaitFishingHowToPlay() { Open(howToPlayeBaitFishingHolder); }
    void OpenSpeedFishingHowToPlay() { Open(howToPlayeSpeedFishingHolder); }
    void GotoNextOnboardingScreen();
    void Close();

protected:
    void OnStart() override;

private:
    void Open(const Ref<GameObject>& pages);
    void ShowPage(size_t page);

    Needed<GameObject> howToPlayeHolder;
    // Each holds the pages for one way of fishing.
    Needed<GameObject> howToPlayeFishingHolder, howToPlayeBaitFishingHolder, howToPlayeSpeedFishingHolder;
    Needed<Button> howToPlayContinueBtn, howToPlayCloseBtn;
    Ref<GameObject> shownPages;
    size_t currentPage = 0;
};

}  // namespace harvale
