#include "session/SceneDoor.h"

#include "engine/scene/World.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(SceneDoor, Component, (Enter), scene)

void SceneDoor::OnStart() {
    if (LoadGameData::exists()) LoadGameData::instance()->DisableLoadingPage();
}

void SceneDoor::Enter() {
    if (LoadGameData::exists()) LoadGameData::instance()->EnableSceneTransitionLoadingPage();
    World::Get().LoadSceneInBackground(scene);
}

}  // namespace harvale
