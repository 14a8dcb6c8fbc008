#pragma once
/// The components of the farm scene, for scene files, and what lower folders ask of it.

namespace harvale {

void RegisterFarmComponents();
void ConnectFarm();

}  // namespace harvale
