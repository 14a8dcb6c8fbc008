#pragma once

namespace harvale {

/// Leaves a mini-game for the farm, behind the loading page. Marks a link that has led to the game as used.
void GoBackToFarm();

}  // namespace harvale
