#pragma once
/// Tasks, news, levels, invitations, settings, the map and visits.

namespace harvale {

void RegisterLobbyFeaturesComponents();
/// Connects this folder to the rest of the game: ports, events, and taps on farm objects. Called once, before the first
/// scene.
void ConnectLobbyFeatures();

}  // namespace harvale
