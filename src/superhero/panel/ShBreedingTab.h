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
    /// Asks the server how the running ones were fed, and first which there are if it has not told yet. Those that have
    /// hatched eat nothing.
    Task<> AskForMeals();
    void LoadShBreedingData();
    /// Shows only those from now on. How many there are.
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

/// From the first day to today; one that began today, or at midnight, also shows tomorrow.
std::vector<DateTime> DaysOfBreeding(DateTime start, DateTime now);

}  // namespace harvale
