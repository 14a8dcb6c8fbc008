#include "hud/Components.h"

#include "engine/scene/ComponentType.h"

namespace harvale {

void RegisterHudComponents() {}

void ConnectHud() {}

}  // namespace harvale
