#include "minigames/hub/WayToFarm.h"

#include "analytics/MobileAnalyticsService.h"
#include "core/constants/SceneNames.h"
#include "engine/scene/World.h"
#include "session/LoadGameData.h"

namespace harvale {

void GoBackToFarm() {
    if (MobileAnalyticsService::exists()) MobileAnalyticsService::instance()->Served();
    if (LoadGameData::exists()) LoadGameData::instance()->EnableSceneTransitionLoadingPage();
    World::Get().LoadSceneInBackground(farmScene);
}

}  // namespace harvale
