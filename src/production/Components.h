#pragma once
/// Wells, lakes, power, the mill, crafting, and what moves on the farm.

namespace harvale {

void RegisterProductionComponents();
/// Registers this folder's functions for taps, menus and ports, through which other folders call it. Call this once,
/// before the first scene.
void ConnectProduction();

}  // namespace harvale
