#include "lobby/Components.h"

#include "engine/scene/ComponentType.h"

namespace harvale {

void RegisterLobbyFeaturesComponents() {}

void ConnectLobbyFeatures() {}

}  // namespace harvale
