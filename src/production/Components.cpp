#include "production/Components.h"

#include "engine/scene/ComponentType.h"

namespace harvale {

void RegisterProductionComponents() {}

void ConnectProduction() {}

}  // namespace harvale
