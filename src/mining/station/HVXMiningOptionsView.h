#pragma once
/// The station's first page: the player chooses to get HVX from one kind of extract, or from goods made of several.

#include "engine/ui/Button.h"
#include "hud/tours/IOnBoardingElement.h"

namespace harvale {

class HVXMiningOptionsView : public Component, public IOnBoardingElement {
    HARVALE_COMPONENT(HVXMiningOptionsView)
public:
    Routine PrepareOnBoardingScreen() override;
    void UpdateScreen() override;
    Routine OnBoardingAction() override;

protected:
    void OnCreate() override;

private:
    Needed<Button> singleMiningButton, collectiveMiningButton;
};

}  // namespace harvale
