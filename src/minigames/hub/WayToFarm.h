#pragma once

namespace harvale {

/// Leaves a mini-game for the farm, behind the loading page. A link that has led to the game is served with that.
void GoBackToFarm();

}  // namespace harvale
