#include "hud/tours/Hint.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(Hint, TabTour)
HARVALE_DEFINE_COMPONENT(RestoreAnimalShedOnboarding, Hint, feedbackTooltip)

void Hint::OpenOnBoardScreen() {
    Tooltip().object().SetActive(false);
    TabTour::OpenOnBoardScreen();
    StartRoutine(ShowTooltip());
}

Routine Hint::ShowTooltip() {
    constexpr double secondsBefore = 0.5;
    co_await Seconds(secondsBefore);
    Tooltip().object().SetActive(true);
    Tooltip().Play();
}

}  // namespace harvale
