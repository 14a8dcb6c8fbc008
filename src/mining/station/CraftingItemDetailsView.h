#pragma once
/// The station's page for one good: the player sets how many to make from what the barn holds, and turns them into HVX.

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
