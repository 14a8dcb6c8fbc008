#pragma once
/// The components of this folder, for the scene files.

namespace harvale {

void RegisterServerComponents();

}  // namespace harvale
