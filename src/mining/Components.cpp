#include "mining/Components.h"

#include "engine/scene/ComponentType.h"

namespace harvale {

void RegisterMiningComponents() {}

void ConnectMining() {}

}  // namespace harvale
