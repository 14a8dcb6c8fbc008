#include "minigames/hub/WayToFarm.h"

#include "analytics/MobileAnalyticsService.h"
#include "core/constants/SceneNames.h"
#include "engine/scene/World.h"
#include "session/LoadGameData.h"

namespace harvale {

void GoBackToFarm() {
    const Ref<MobileAnalyticsService> links = MobileAnalyticsService::instance();
    if (links && links->isDynamicLinkReceived()) links->ResetDeepLink();
    if (LoadGameData::exists()) LoadGameData::instance()->EnableSceneTransitionLoadingPage();
    World::Get().LoadSceneInBackground(farmScene);
}

}  // namespace harvale
