#pragma once
/// The display around the farm, the lobby, sharing, and the tours that panels show.

namespace harvale {

void RegisterHudComponents();
/// Connects this folder to the rest of the game through ports and events. Called once, before the first scene.
void ConnectHud();

}  // namespace harvale
