#pragma once
/// One good of the station: how many are to be made of what the barn holds, and turned into HVX.

#include "core/widgets/Amount.h"
#include "hud/tours/IOnBoardingElement.h"
#include "mining/station/CraftableItemAssetCard.h"
#include "mining/station/HVXMiningGoodOrder.h"

namespace harvale {

class CraftingItemDetailsView : public Component, public IOnBoardingElement {
    HARVALE_COMPONENT(CraftingItemDetailsView)
public:
    void Init(const HVXMiningGood& good);

    Routine PrepareOnBoardingScreen() override;
    void UpdateScreen() override;
    Routine OnBoardingAction() override;

protected:
    void OnCreate() override;

private:
    void UpdateDetails(int quantity);
    Task<> AttemptToConvertToHVX();
    Routine RefreshDetails();

    Needed<CraftableItemAssetCard> craftableItemDetailAssetCard;
    Needed<Amount> quantityStepper;
    Needed<Button> convertButton, infoButton;
    Needed<Text> timeRequiredText;

    HVXMiningGood craftableGood;
    double difficulty = 0;
};

}  // namespace harvale
