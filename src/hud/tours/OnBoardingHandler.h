#pragma once
/// A tour through the views of a panel. Before it leaves a screen, the screen's view does what was explained there,
/// such as pressing a button. Views register with the number of their screen, in any order and also while the tour
/// runs:
///
///     if (const auto tour = HVXMiningOnBoardingHandler::instance()) tour->Add(*this, 1);
///
/// A tap leads to the next screen, but only once the player has had the time to read.

#include <map>

#include "engine/scene/Singletons.h"
#include "hud/tours/IOnBoardingElement.h"
#include "hud/tours/Tour.h"

namespace harvale {

class OnBoardingHandler : public Tour {
    HARVALE_COMPONENT(OnBoardingHandler)
public:
    /// `view` is a component that implements `IOnBoardingElement`. It takes the place of an earlier one.
    template <class View>
    void Add(View& view, int screen) {
        onBoardingElements[screen] = {view, &view};
    }
    void NextScreen() override { ChangeScreen(currentScreen + 1); }
    void PreviousScreen() override { ChangeScreen(currentScreen - 1); }
    void Close() override { ChangeScreen(-1); }

protected:
    void OpenOnBoardScreen() override { ChangeScreen(0); }

private:
    struct Element {
        Ref<Component> view;
        IOnBoardingElement* element = nullptr;
    };
    static constexpr double secondsToRead = 2.5;

    void ChangeScreen(int screen);
    Routine GoTo(int screen);
    Routine UnlockLater(int screen);
    void LockScreens() const;
    /// The view of a screen; null if none has registered or it is gone.
    IOnBoardingElement* ElementOf(int screen) const;

    std::map<int, Element> onBoardingElements;
    RoutineId changing, acting, preparing, unlocking;
    bool isShown = false;  // the present screen is complete, so leaving it runs its action
};

/// The tour about mining HVX in the mining panel.
class HVXMiningOnBoardingHandler : public SingletonMono<HVXMiningOnBoardingHandler, OnBoardingHandler> {
    HARVALE_COMPONENT(HVXMiningOnBoardingHandler)
};

}  // namespace harvale
