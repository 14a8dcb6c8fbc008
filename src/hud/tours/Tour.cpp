#include "hud/tours/Tour.h"

#include "core/ports/ShownFarm.h"
#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"
#include "hud/tours/Tours.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(Tour, Component, (NextScreen, PreviousScreen, Close), storedFlag, holder,
                                      spotlight, screens)

void Tour::OnCreate() {
    Tours::Add(*this);
}

bool Tour::IsOnBoarding() const {
    return Services::Settings().GetInteger(storedFlag) == 0;
}

bool Tour::IsDue() const {
    return IsOnBoarding() && !isInProgress && shownFarm == FarmType::PLAYER_FARM;
}

void Tour::Open() {
    if (!IsDue()) return;
    isInProgress = true;
    holder->SetActive(true);
    OpenOnBoardScreen();
}

void Tour::ShowOnly(int screen) const {
    for (int i = 0; i < int(screens.size()); ++i) screens[i]->SetActive(i == screen);
}

void Tour::Announce(int screen) const {
    Tours::onStep->Raise(std::string(type().name), screen);
}

void Tour::Finish() {
    isInProgress = false;
    currentScreen = -1;
    holder->SetActive(false);
    Remember();
    Announce(-1);
}

void Tour::Remember() const {
    Services::Settings().SetInteger(storedFlag, 1);
    Services::Settings().Save();
}

}  // namespace harvale
