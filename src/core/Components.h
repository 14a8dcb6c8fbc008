#pragma once
/// The components of this folder, for scene files.

namespace harvale {

void RegisterCoreComponents();

}  // namespace harvale
