#include "onboarding/GuidedStep.h"

#include "analytics/AnalyticsManager.h"
#include "core/PanelRegistry.h"
#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"
#include "onboarding/OnboardingManager.h"
#include "onboarding/OnboardingUIEvents.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(GuidedStep, Component, opensWith, storedFlag, panel, stage, reportedScreens, screens,
                         givenAsset, givenAmount, secondsForEachLetter)
HARVALE_DEFINE_COMPONENT(MillOnboarding, GuidedStep)

const GuidedStep::Screen* GuidedStep::Current() const {
    return screenIndex >= 0 && screenIndex < int(screens.size()) ? &screens[size_t(screenIndex)] : nullptr;
}

void GuidedStep::HandleAction(const std::string& action) {
    const Screen* screen = Current();
    if (screen && screen->endsWith == action) NextScreen();
}

void GuidedStep::NextScreen() {
    screenIndex + 1 < int(screens.size()) ? changeScreen(screenIndex + 1) : Close();
}

void GuidedStep::changeScreen(int next) {
    screenIndex = next;
    OnScreen(next);
    const Screen* screen = Current();
    if (!screen) return;
    if (next < reportedScreens) AnalyticsManager::MarkFtueStepComplete(next, stage);
    const Ref<OnboardingUIEvents> rose = OnboardingUIEvents::instance();
    rose->ChangeDialogue(screen->sentence, secondsForEachLetter);
    rose->SetUIAvatar(true, "Point");
    rose->ToggleTapToContinue(screen->endsWith.empty());
    OnboardingManager::instance()->BeginScreen(PointsOf(*screen));
}

void GuidedStep::Close() {
    if (!Current()) return;
    changeScreen(-1);
    Services::Settings().SetInteger(storedFlag, 1);
    Services::Settings().Save();
    PanelRegistry::Close(panel);
    if (!givenAsset.empty()) AllAssetsData::instance()->updateAssetBalance(givenAsset, givenAmount, 0);
    OnboardingManager::instance()->BackFromGuidedStep(std::string(type().name));
}

}  // namespace harvale
