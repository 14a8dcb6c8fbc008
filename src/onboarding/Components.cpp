#include "onboarding/Components.h"

#include "core/ports/Tutorial.h"
#include "engine/scene/ComponentType.h"
#include "onboarding/ClaimRewardScreen.h"
#include "onboarding/DroneFlight.h"
#include "onboarding/ExchangeOnboarding.h"
#include "onboarding/HVXConversionOnboarding.h"
#include "onboarding/OnBoardUI.h"
#include "onboarding/OnboardingManager.h"
#include "onboarding/OnboardingSuccessScreen.h"
#include "onboarding/OnboardingUIEvents.h"
#include "onboarding/TrialPack.h"

namespace harvale {

void RegisterOnboardingComponents() {
    RegisterComponents<OnboardingManager, OnboardingUIEvents, DroneFlight>();
    RegisterComponents<MillOnboarding, HVXConversionOnboarding, ExchangeOnboarding>();
    RegisterComponents<OnboardingSuccessScreen, ClaimRewardScreen>();
    RegisterComponents<OnBoardUI, TrialPack>();
}

void ConnectOnboarding() {
    tutorialPort.isTutorialRunning = [] {
        return OnboardingManager::exists() && OnboardingManager::instance()->isOnboarding;
    };
    tutorialPort.endTutorialStep = [](TutorialAction action, const std::string& what) {
        if (OnboardingManager::exists()) OnboardingManager::instance()->HandleAction(action, what);
    };
    tutorialPort.startIntro = [] { OnBoardUI::instance()->StartUIOnboarding(); };
}

}  // namespace harvale
