#pragma once
/// The components of the farm scene, for scene files.

namespace harvale {

void RegisterFarmComponents();

}  // namespace harvale
