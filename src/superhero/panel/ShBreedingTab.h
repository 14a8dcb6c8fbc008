#pragma once
/// The player's breedings, and what their eggs need: to be fed each day, and to hatch.

#include "core/Panel.h"
#include "core/widgets/CardList.h"
#include "engine/scene/Singletons.h"
#include "engine/text/DateTime.h"
#include "superhero/panel/ShBreedInfo.h"
#include "superhero/panel/ShFilter.h"

namespace harvale {

class ShBreedingTab : public SingletonMono<ShBreedingTab> {
    HARVALE_COMPONENT(ShBreedingTab)
public:
    /// Loads the meals of all eggs that still grow. Before that, reloads the list of breedings if it may be out of
    /// date.
    Task<> AskForMeals();
    void LoadShBreedingData();
    /// From now on shows only matching cards. Returns their number.
    int Filter(const ShFilter& wanted);

    void OpenBreedInfoPanel(int breedingId);
    Task<> OpenBreedHistoryPanel(int breedingId);
    Task<> GiveBreedFeed(int breedingId);
    Task<> HatchEgg(int breedingId);

protected:
    void OnStart() override;
    void OnSecond() override;

private:
    Task<> AskForMeals(int breedingId);
    Routine RevealToday();

    Needed<CardList> breedings, meals;
    Needed<Text> breedingCountTxt;
    Needed<ShBreedInfo> breedInfoPanel;
    Needed<Panel> breedHistoryPanel;
    Needed<Button> newBreedingAddBtn;
    Needed<GameObject> loaderUi;
    ShFilter filter;
};

/// Returns the days from the start of a breeding to today, and also tomorrow if it began today, or at midnight.
std::vector<DateTime> DaysOfBreeding(DateTime start, DateTime now);

}  // namespace harvale
