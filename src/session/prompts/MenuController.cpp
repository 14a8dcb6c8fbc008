#include "session/prompts/MenuController.h"

#include "engine/host/Services.h"
#include "engine/platform/Platform.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(MenuController, Component, (InitializeGame))

void MenuController::InitializeGame() {
    Services::Platform().screen->Turn(ScreenOrientation::Portrait);
}

}  // namespace harvale
