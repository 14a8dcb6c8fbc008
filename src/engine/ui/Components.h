#pragma once
/// Registers the interface's components for scene files, and adds its systems to the frame.

namespace harvale {

class World;

void RegisterUiComponents();
/// Adds the systems for pointer, keyboard and layout. Drawing is not among them: `Program` does it with
/// `InterfaceDrawing`.
void AddUiSystems(World& world);

}  // namespace harvale
