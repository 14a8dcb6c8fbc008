#include "minigames/fishing/HowToPlay.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(HowToPlay, Component, (GotoNextOnboardingScreen), howToPlayeHolder,
                                      howToPlayeFishingHolder, howToPlayeBaitFishingHolder,
                                      howToPlayeSpeedFishingHolder, howToPlayContinueBtn, howToPlayCloseBtn)

void HowToPlay::OnStart() {
    howToPlayContinueBtn->onClick.Add([this] { GotoNextOnboardingScreen(); });
    howToPlayCloseBtn->onClick.Add([this] { Close(); });
}

void HowToPlay::Open(const Ref<GameObject>& pages) {
    shownPages = pages;
    for (const Ref<GameObject>& set :
         {howToPlayeFishingHolder, howToPlayeBaitFishingHolder, howToPlayeSpeedFishingHolder}) {
        set->SetActive(set == pages);
    }
    ShowPage(0);
    howToPlayeHolder->SetActive(true);
}

void HowToPlay::ShowPage(size_t page) {
    currentPage = page;
    for (size_t i = 0; i < shownPages->ChildCount(); ++i) shownPages->Child(i)->SetActive(i == page);
}

void HowToPlay::GotoNextOnboardingScreen() {
    currentPage + 1 < shownPages->ChildCount() ? ShowPage(currentPage + 1) : Close();
}

void HowToPlay::Close() {
    howToPlayeHolder->SetActive(false);
}

}  // namespace harvale
