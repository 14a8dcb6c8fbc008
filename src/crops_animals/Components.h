#pragma once
/// Fields, trees, sheds, animals, weeds and the pet.

namespace harvale {

void RegisterCropsAnimalsComponents();
/// Plugs the folder into what lies below it: ports, taps on farm objects, events. Once, before the first scene.
void ConnectCropsAnimals();

}  // namespace harvale
