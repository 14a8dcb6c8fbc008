#include "farm/scene/FullScreen.h"

#include "engine/host/Services.h"
#include "farm/FarmPorts.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(FullScreen, Component, (fullScreen))

void FullScreen::OnStart() {
    const std::string& platform = Services::Options().platform;
    if (platform == "ios" || platform == "android") GameObject::Destroy(object());
}

void FullScreen::fullScreen() {
    farmScenePorts->toggleFullScreen();
}

}  // namespace harvale
