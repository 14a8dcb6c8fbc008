#include "hud/tours/OnBoardingHandler.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(OnBoardingHandler, Tour)
HARVALE_DEFINE_COMPONENT(HVXMiningOnBoardingHandler, OnBoardingHandler)

IOnBoardingElement* OnBoardingHandler::ElementOf(int screen) const {
    const auto found = onBoardingElements.find(screen);
    return found != onBoardingElements.end() && found->second.view ? found->second.element : nullptr;
}

void OnBoardingHandler::LockScreens() const {
    for (const Ref<GameObject>& screen : screens) screen->GetComponent<Button>()->SetInteractable(false);
}

void OnBoardingHandler::ChangeScreen(int screen) {
    if (!IsInProgress()) return;
    StopRoutine(preparing);
    StopRoutine(unlocking);
    RestartRoutine(changing, GoTo(screen));
}

/// Leaves the present screen and shows another one. Always waits for the old screen's action to end, even if a newer
/// call has replaced the one that started it.
Routine OnBoardingHandler::GoTo(int screen) {
    LockScreens();
    co_await NextFrame();
    IOnBoardingElement* const left = std::exchange(isShown, false) ? ElementOf(currentScreen) : nullptr;
    if (left) acting = StartRoutine(left->OnBoardingAction());
    co_await Ended(acting);
    co_await NextFrame();
    if (screen < 0 || screen >= int(screens.size())) {
        Finish();
        co_return;
    }
    const int before = std::exchange(currentScreen, screen);
    if (IOnBoardingElement* const entered = ElementOf(screen)) {
        preparing = StartRoutine(entered->PrepareOnBoardingScreen());
        co_await Ended(preparing);
    }
    ShowOnly(screen);
    unlocking = StartRoutine(UnlockLater(screen));
    co_await NextFrame();
    // Waits until the old screen has faded out: the elements in front of the shade would cover its text.
    if (before >= 0) co_await Until([&] { return screens[before]->GetComponent<CanvasGroup>()->Remains() == 0; });
    isShown = true;
    if (IOnBoardingElement* const shown = ElementOf(screen)) shown->UpdateScreen();
    Announce(screen);
}

Routine OnBoardingHandler::UnlockLater(int screen) {
    co_await Seconds(secondsToRead);
    screens[screen]->GetComponent<Button>()->SetInteractable(true);
}

}  // namespace harvale
