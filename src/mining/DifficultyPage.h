#pragma once

namespace harvale {

/// The web page about the network's difficulty and time.
void OpenDifficultyPage();

}  // namespace harvale
