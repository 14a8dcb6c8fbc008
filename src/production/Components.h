#pragma once
/// Wells, lakes, power, the mill, crafting, and what moves on the farm.

namespace harvale {

void RegisterProductionComponents();
/// Plugs the folder into what lies below it: ports, taps on farm objects, events. Once, before the first scene.
void ConnectProduction();

}  // namespace harvale
