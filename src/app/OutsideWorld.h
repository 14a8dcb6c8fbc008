#pragma once
/// Tells the game's services which web sites are its own, and its servers on which machine it runs.

namespace harvale {

void ConnectOutsideWorld();

}  // namespace harvale
