#pragma once
/// The components of the 3D world, for scene files.

namespace harvale {

void RegisterWorldComponents();

}  // namespace harvale
