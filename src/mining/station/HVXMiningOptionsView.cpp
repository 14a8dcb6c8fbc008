#include "mining/station/HVXMiningOptionsView.h"

#include "hud/tours/OnBoardingHandler.h"
#include "mining/station/GcConvertionUi.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(HVXMiningOptionsView, Component, singleMiningButton, collectiveMiningButton)

void HVXMiningOptionsView::OnCreate() {
    singleMiningButton->onClick.Add([] { GcConvertionUi::instance()->ShowSingleMiningView(); });
    collectiveMiningButton->onClick.Add([] { GcConvertionUi::instance()->ShowCollectiveMiningView(); });
    if (const auto tour = HVXMiningOnBoardingHandler::instance()) tour->Add(*this, 0);
}

Routine HVXMiningOptionsView::PrepareOnBoardingScreen() {
    co_await NextFrame();
}

void HVXMiningOptionsView::UpdateScreen() {
    HVXMiningOnBoardingHandler::instance()->Lift(collectiveMiningButton->object());
}

Routine HVXMiningOptionsView::OnBoardingAction() {
    co_await NextFrame();
    collectiveMiningButton->Press();
}

}  // namespace harvale
