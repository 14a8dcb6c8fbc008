#pragma once
/// Mining, jobs and the miner.

namespace harvale {

void RegisterMiningComponents();
/// Plugs the folder into what lies below it: ports, taps on farm objects, events. Once, before the first scene.
void ConnectMining();

}  // namespace harvale
