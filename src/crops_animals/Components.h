#pragma once
/// Fields, trees, sheds, animals, weeds and the pet.

namespace harvale {

void RegisterCropsAnimalsComponents();
/// Registers this folder's functions for taps, menus and ports, through which other folders call it. Call this once,
/// before the first scene.
void ConnectCropsAnimals();

}  // namespace harvale
