#pragma once
/// Registers the farm's components for scene files, and the functions that lower folders call through ports.

namespace harvale {

void RegisterFarmComponents();
void ConnectFarm();

}  // namespace harvale
