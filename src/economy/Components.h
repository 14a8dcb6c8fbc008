#pragma once
/// Barn, shop, wallet and profile.

namespace harvale {

void RegisterEconomyComponents();
/// Connects these panels to the rest of the game: ports, and taps on farm objects. Called once, before the first scene.
void ConnectEconomy();

}  // namespace harvale
