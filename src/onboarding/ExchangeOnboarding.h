#pragma once
/// Explains with drawings how to place an order on the exchange: its real pages need a farm of the player's own.

#include "onboarding/GuidedStep.h"

namespace harvale {

class ExchangeOnboarding : public SingletonMono<ExchangeOnboarding, GuidedStep> {
    HARVALE_COMPONENT(ExchangeOnboarding)
protected:
    void OnStart() override;
    void OnScreen(int screen) override;

private:
    Needed<GameObject> holder;
    std::vector<Ref<GameObject>> exchangeOnboardScreens;  ///< each has a button "Goal" that leads on
};

}  // namespace harvale
