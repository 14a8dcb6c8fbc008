#include "farm/scene/FullScreen.h"

#include "farm/FarmPorts.h"
#include "farm/scene/GameManager.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(FullScreen, Component, (fullScreen))

void FullScreen::OnStart() {
    if (GameManager::IsOnPhone()) GameObject::Destroy(object());
}

void FullScreen::fullScreen() {
    farmScenePorts->toggleFullScreen();
}

}  // namespace harvale
