#pragma once
/// Explains with drawings how to place an order on the exchange: its real pages would trade the balances of the
/// player's account, not those of the practice farm.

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
