#include "analytics/DynamicLinkCatcher.h"

#include "analytics/MobileAnalyticsService.h"
#include "core/constants/SceneNames.h"
#include "core/ports/ShownFarm.h"
#include "engine/scene/World.h"
#include "session/LoadGameData.h"

namespace harvale {

void DynamicLinkCatcher::Start() {
    MobileAnalyticsService::instance()->dynamicLinkReceivedAction.Add(&OpenDynamicLinkAction);
}

void DynamicLinkCatcher::OpenDynamicLinkAction() {
    constexpr int firstScene = 2;  // 0 and 1 are sign-in and loading
    if (World::Get().ActiveSceneIndex() < firstScene || !LoadGameData::exists()) return;
    if (*shownFarm == FarmType::COPLAYER_FARM) shownFarm = FarmType::PLAYER_FARM;
    LoadGameData::instance()->EnableSceneTransitionLoadingPage();
    World::Get().LoadSceneInBackground(farmScene);
}

}  // namespace harvale
