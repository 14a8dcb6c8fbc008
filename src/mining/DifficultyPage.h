#pragma once

namespace harvale {

/// Opens the web page about the network's difficulty and time.
void OpenDifficultyPage();

}  // namespace harvale
