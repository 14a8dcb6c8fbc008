#include "onboarding/ExchangeOnboarding.h"

#include "engine/ui/Button.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ExchangeOnboarding, GuidedStep, holder, exchangeOnboardScreens)

void ExchangeOnboarding::OnStart() {
    for (const Ref<GameObject>& screen : exchangeOnboardScreens) {
        screen->FindDescendant("Goal")->GetComponent<Button>()->onClick.Add([this] { NextScreen(); });
    }
}

void ExchangeOnboarding::OnScreen(int screen) {
    holder->SetActive(screen >= 0);
    for (size_t i = 0; i < exchangeOnboardScreens.size(); ++i) exchangeOnboardScreens[i]->SetActive(int(i) == screen);
}

}  // namespace harvale
