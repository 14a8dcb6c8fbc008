#pragma once
/// Plugs the 3D world into the frame: presses on colliders, physics, animators, drawing.

namespace harvale {

class World;

/// Call it after the interface's own input system has been added, which goes first.
void AddWorldSystems(World& world);

}  // namespace harvale
