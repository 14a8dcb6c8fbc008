#include "minigames/Components.h"

#include "engine/scene/ComponentType.h"

namespace harvale {

void RegisterMiniGamesComponents() {}

void ConnectMiniGames() {}

}  // namespace harvale
