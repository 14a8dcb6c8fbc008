#pragma once
/// The station's page on which the player turns one kind of extract into HVX. He chooses it from a row of cards or from
/// a list.

#include "core/widgets/Amount.h"
#include "core/widgets/CardList.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "server/Maybe.h"
#include "server/records/Conversion.h"

namespace harvale {

class SingleMiningView : public Component {
    HARVALE_COMPONENT(SingleMiningView)
protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnSecond() override;

private:
    void ShowDifficulty();
    Task<> RenewDifficulty();
    void SetupData();
    void ShowOptions();
    /// Selects the extract at this place of the list, or none if there is no such place. If it is already selected, the
    /// typed amount stays.
    void Turn(int place);
    void ChooseExtract(int place);
    void ShowLimit();
    void ExtractQtyChanged(int qty);
    Task<> ConvertExtractsToHVX();
    Routine RefreshLater();
    Routine GoRound();

    Needed<SnapScroll> hvxMiningExtractsScroller;
    Needed<CardList> extractCards;
    Needed<Dropdown> gcExtractsDropDown;
    Needed<Amount> quantity;
    Needed<Slider> extractQuantitySlider;
    Needed<Text> youGetValueTxt, timeRequiredText;
    Needed<Button> singleExtractStartMiningBtn, infoButton;

    std::vector<GcExtract> gcExtracts;  // in the order of their cards
    Maybe<GcExtract> selectedExtract;
    double difficulty = 0;
    int networkTimeRequired = 0;  // hours at difficulty 1
    bool goesRound = false;       // the row of cards is endless already
};

}  // namespace harvale
