#pragma once
/// Components of mining, the job board and the player's miner.

namespace harvale {

void RegisterMiningComponents();
/// Registers this folder's functions for taps on farm objects, and for ports through which other folders call it. Call
/// this once, before the first scene.
void ConnectMining();

}  // namespace harvale
