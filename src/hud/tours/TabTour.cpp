#include "hud/tours/TabTour.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(TabTour, Tour, backBtns, nextBtns, skipBtn, skipBtnScreen1)
HARVALE_DEFINE_COMPONENT(HvxMineOnboard, TabTour)
HARVALE_DEFINE_COMPONENT(AssetMineOnboard, TabTour)
HARVALE_DEFINE_COMPONENT(ShHouseOnboard, TabTour)

void TabTour::OnStart() {
    for (const Ref<Button>& button : backBtns) button->onClick.Add([this] { PreviousScreen(); });
    for (const Ref<Button>& button : nextBtns) button->onClick.Add([this] { NextScreen(); });
    for (const Ref<Button>& button : {skipBtn, skipBtnScreen1}) {
        if (button) button->onClick.Add([this] { Close(); });
    }
}

void TabTour::Close() {
    if (IsInProgress()) Finish();
}

void TabTour::ChangeScreen(int screen) {
    const int last = int(screens.size()) - 1;
    if (screen > last) return Close();
    currentScreen = screen;
    ShowOnly(screen);
    const bool hasOwnSkip = screen == 0 && skipBtnScreen1;
    if (skipBtn) skipBtn->object().SetActive(screen != last && !hasOwnSkip);
    if (skipBtnScreen1) skipBtnScreen1->object().SetActive(hasOwnSkip);
    Announce(screen);
}

}  // namespace harvale
