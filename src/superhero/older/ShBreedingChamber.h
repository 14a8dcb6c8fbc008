#pragma once
/// Shows the chosen breeding of the older panel: the pair with its egg, what the egg needs today, and how it was fed so
/// far.

#include "core/Panel.h"
#include "core/widgets/CardList.h"
#include "engine/scene/Singletons.h"
#include "engine/text/DateTime.h"
#include "server/records/Superhero.h"

namespace harvale {

class ShBreedingChamber : public SingletonMono<ShBreedingChamber> {
    HARVALE_COMPONENT(ShBreedingChamber)
public:
    int requiredBreedFeedAmount = 4;  ///< per day, for all generations

    void UpdateBreedingChamberDisplay(const Breedings& selectedBreeding);
    void ResetChamber();
    int ShownId() const { return currentlySelectedBreeding.id; }  ///< 0 if no breeding is shown

protected:
    void OnStart() override;
    void OnSecond() override;

private:
    void ShowAction();
    void ShowBreedingInfoPanel();
    Task<> GetBreedingFeedHistory(int breedId);
    void ShowHistory();
    Task<> FeedForCurrentBreeding(int breedingId);
    Task<> CallBreedingAcknowledgement(int breedingId);

    Needed<Image> breedingChamberMaleImage, breedingChamberFemaleImage, chamberEggImage, chamberBabyImage;
    Needed<Image> chamberGlassImage, chamberProgressBar;
    Needed<Text> chamberPairText, chamberBabyNameText;
    Needed<GameObject> chamberDefaultShImages, chamberBabyNameBox, chamberActionPanel, loaderUi;
    Needed<Button> chamberFeedingButton, showBreedingInfoButton, showBreedingFeedHistoryButton;

    Needed<Panel> breedingInfoPanel, breedingHistoryPanel;
    Needed<Text> shBreedInfoMaleText, shBreedInfoFemaleText, shBreedInfoTypeText, shBreedInfoTotalDaysText,
        shBreedInfoStartDateText, shBreedInfoDaysLeftText, shBreedInfoFeedsConsumedText;
    Needed<CardList> breedingHistoryTable;
    Needed<Text> fedDaysCountText, notFedDaysCountText;

    Breedings currentlySelectedBreeding;
};

/// Returns the start and every 24 hours after it, until now. Today is only included from the start's time of day on.
std::vector<DateTime> GetDatesBetween(DateTime start, DateTime now);

}  // namespace harvale
