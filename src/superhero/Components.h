#pragma once
/// The superhero house and breeding.

namespace harvale {

void RegisterSuperheroComponents();
/// Plugs the folder into what lies below it: ports, taps on farm objects, events. Once, before the first scene.
void ConnectSuperhero();

}  // namespace harvale
