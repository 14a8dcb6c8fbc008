#include "economy/Components.h"

#include "engine/scene/ComponentType.h"

namespace harvale {

void RegisterEconomyComponents() {}

void ConnectEconomy() {}

}  // namespace harvale
