#pragma once
/// The display around the farm, the lobby, sharing, and the tours that panels show.

namespace harvale {

void RegisterHudComponents();
/// Plugs the folder into what lies below it: ports, taps on farm objects, events. Once, before the first scene.
void ConnectHud();

}  // namespace harvale
