#pragma once
/// Makes the interface toolkit known to scene files and part of a game's frame.

namespace harvale {

class World;

void RegisterUiComponents();
/// Adds pointer, keyboard and layout to their moments of the frame. Whoever owns the graphics device adds
/// `InterfaceDrawing`.
void AddUiSystems(World& world);

}  // namespace harvale
