#include "minigames/hub/WayToFarm.h"

#include "analytics/MobileAnalyticsService.h"
#include "core/constants/SceneNames.h"
#include "engine/scene/World.h"
#include "session/LoadGameData.h"
#include "session/OnboardingLevel.h"

namespace harvale {

namespace {

/// The farm's prompts may speak again. While the tutorial runs, the mark keeps a newcomer on his own farm, and a link
/// to the lake that has come meanwhile is followed from there.
void ForgetLink(MobileAnalyticsService& links) {
    links.ResetDeepLink();
    const bool isForLake = links.isTournament() || links.isFishing();
    if (!isForLake && OnboardingLevel::OnServer() >= OnboardingLevel::complete) links.ResetDynamicLinkBool();
}

}  // namespace

void GoBackToFarm() {
    if (MobileAnalyticsService::exists()) ForgetLink(*MobileAnalyticsService::instance());
    if (LoadGameData::exists()) LoadGameData::instance()->EnableSceneTransitionLoadingPage();
    World::Get().LoadSceneInBackground(farmScene);
}

}  // namespace harvale
