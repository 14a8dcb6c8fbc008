#include "crops_animals/Components.h"

#include "engine/scene/ComponentType.h"

namespace harvale {

void RegisterCropsAnimalsComponents() {}

void ConnectCropsAnimals() {}

}  // namespace harvale
