#include "onboarding/OnboardingLevels.h"

#include "analytics/AnalyticsManager.h"
#include "core/HV_Timer.h"
#include "session/OnboardingLevel.h"

namespace harvale {

void OnboardingLevels::Begin(int level) {
    onboardStartLevel = level;
    onboardLevelStartTime = HV_Timer::instance()->GetCurrentTime();
}

Task<bool> OnboardingLevels::UpdatePlayerOnboardingLevel(int task) {
    const int level = task + 1;
    const DateTime now = HV_Timer::instance()->GetCurrentTime();
    AnalyticsManager::TriggerOnboardLevelComplete(onboardStartLevel, level,
                                                  int((now - onboardLevelStartTime).Seconds()));
    onboardLevelStartTime = now;
    OnboardingLevel::SetOnDevice(level);

    bool isTold = true;
    for (int missed = OnboardingLevel::OnServer() + 1; isTold && missed < level; ++missed) {
        isTold = co_await OnboardingLevel::ReportToServer(missed);
    }
    if (level == OnboardingLevel::complete) co_return true;
    const bool isLevelTold = co_await OnboardingLevel::ReportToServer(level);
    co_return isLevelTold;
}

}  // namespace harvale
