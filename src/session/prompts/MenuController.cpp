#include "session/prompts/MenuController.h"

#include "core/ports/PagePorts.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(MenuController, Component, (InitializeGame))

void MenuController::InitializeGame() {
    pagePorts->turnScreen(ScreenOrientation::Portrait);
}

}  // namespace harvale
