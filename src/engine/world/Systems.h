#pragma once
/// Plugs the 3D world into the frame: presses on colliders, physics, animators, and the view for `Screen`.

namespace harvale {

class World;

/// Call it after adding the interface's input system, which must run first.
void AddWorldSystems(World& world);

}  // namespace harvale
