#pragma once
/// Barn, shop, wallet and profile.

namespace harvale {

void RegisterEconomyComponents();
/// Plugs the folder into what lies below it: ports, taps on farm objects, events. Once, before the first scene.
void ConnectEconomy();

}  // namespace harvale
