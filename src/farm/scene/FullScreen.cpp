#include "farm/scene/FullScreen.h"

#include "core/ports/Program.h"
#include "engine/host/Services.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(FullScreen, Component, (fullScreen))

void FullScreen::OnStart() {
    if (Services::Options().IsOnPhone()) GameObject::Destroy(object());
}

void FullScreen::fullScreen() {
    programPort.toggleFullScreen();
}

}  // namespace harvale
