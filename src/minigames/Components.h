#pragma once
/// Components of the lake, seed drop, whack-a-mole, the daily wheel, leaderboards and seasonal quests.

namespace harvale {

void RegisterMiniGamesComponents();
/// Registers this folder's functions for taps on farm objects, and for ports through which other folders call it. Call
/// this once, before the first scene.
void ConnectMiniGames();

}  // namespace harvale
