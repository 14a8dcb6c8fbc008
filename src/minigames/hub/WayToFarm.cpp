#include "minigames/hub/WayToFarm.h"

#include "analytics/MobileAnalyticsService.h"
#include "core/constants/SceneNames.h"
#include "engine/scene/World.h"
#include "session/LoadGameData.h"

namespace harvale {

void GoBackToFarm() {
    const Ref<MobileAnalyticsService> links = MobileAnalyticsService::instance();
    if (links) links->ResetDeepLink();
    // One that has come meanwhile and leads to the lake is followed from the farm. Else its prompts may speak again.
    if (links && !links->isTournament() && !links->isFishing()) links->ResetDynamicLinkBool();
    if (LoadGameData::exists()) LoadGameData::instance()->EnableSceneTransitionLoadingPage();
    World::Get().LoadSceneInBackground(farmScene);
}

}  // namespace harvale
