#include "hud/tours/TabTour.h"

#include "core/ports/Nudges.h"
#include "core/widgets/PressedByKey.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(TabTour, Tour, backBtns, nextBtns, skipBtn, skipBtnScreen1, isForNewPlayers, secondsToRead)
HARVALE_DEFINE_COMPONENT(HvxMineOnboard, TabTour)
HARVALE_DEFINE_COMPONENT(AssetMineOnboard, TabTour)
HARVALE_DEFINE_COMPONENT(ShHouseOnboard, TabTour)
HARVALE_DEFINE_COMPONENT(InventoryOnBoarding, TabTour)
HARVALE_DEFINE_COMPONENT(ShopOnboardingUi, TabTour)
HARVALE_DEFINE_COMPONENT(WalletOnboarding, TabTour)
HARVALE_DEFINE_COMPONENT(AssetMiningOnboarding, TabTour)
HARVALE_DEFINE_COMPONENT(AvatarJobsOnboarding, TabTour)
HARVALE_DEFINE_COMPONENT(AvatarStatusOnboarding, TabTour)
HARVALE_DEFINE_COMPONENT(RestoreAnimalBarnOnboarding, TabTour)
HARVALE_DEFINE_COMPONENT(NotificationOnboarding, TabTour)

void TabTour::OnStart() {
    for (const Ref<Button>& button : backBtns) button->onClick.Add([this] { PreviousScreen(); });
    for (const Ref<Button>& button : nextBtns) button->onClick.Add([this] { NextScreen(); });
    for (const Ref<Button>& button : {skipBtn, skipBtnScreen1}) {
        if (button) button->onClick.Add([this] { Close(); });
    }
    Light().Glass().onClick.Add([this] { NextScreen(); });
    // Lets Escape press the last screen's button, as there is no button to skip that screen.
    if (int(nextBtns.size()) == ScreenCount()) nextBtns.back()->object().GetOrAddComponent<PressedByKey>();
}

void TabTour::Close() {
    if (IsInProgress()) Finish();
}

void TabTour::ChangeScreen(int screen) {
    if (screen >= ScreenCount()) return Close();
    currentScreen = screen;
    LetGoOn(secondsToRead == 0);
    if (secondsToRead > 0) RestartRoutine(reading, LetGoOnLater());
    ShowOnly(screen);
    ShowSkip(screen);
    Announce(screen);
}

void TabTour::ShowSkip(int screen) const {
    const bool hasOwnSkip = screen == 0 && skipBtnScreen1;
    const bool mustStay = isForNewPlayers && nudgesPort.isNewPlayer();
    if (skipBtn) skipBtn->object().SetActive(screen != ScreenCount() - 1 && !hasOwnSkip && !mustStay);
    if (skipBtnScreen1) skipBtnScreen1->object().SetActive(hasOwnSkip);
}

void TabTour::LetGoOn(bool isAllowed) const {
    Light().Glass().SetInteractable(isAllowed);
    for (const Ref<Button>& button : nextBtns) button->SetInteractable(isAllowed);
}

Routine TabTour::LetGoOnLater() {
    co_await Seconds(secondsToRead);
    LetGoOn(true);
}

void NotificationOnboarding::OpenOnBoardScreen() {
    TabTour::OpenOnBoardScreen();
    Remember();
}

}  // namespace harvale
