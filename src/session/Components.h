#pragma once
/// The components of this folder, for scene files.

namespace harvale {

void RegisterSessionComponents();

}  // namespace harvale
