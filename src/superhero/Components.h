#pragma once
/// The superhero house and breeding.

namespace harvale {

void RegisterSuperheroComponents();
/// Connects this folder's functions to the ports and menus through which other folders call them. Call it once, before
/// the first scene.
void ConnectSuperhero();

}  // namespace harvale
