#pragma once
/// Shows in drawings how an order is placed on the exchange, whose pages belong to players with a farm of their own.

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
