#include "superhero/Components.h"

#include "engine/scene/ComponentType.h"

namespace harvale {

void RegisterSuperheroComponents() {}

void ConnectSuperhero() {}

}  // namespace harvale
