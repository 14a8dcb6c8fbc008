#pragma once
/// Tasks, news, levels, invitations, settings, the map and visits.

namespace harvale {

void RegisterLobbyFeaturesComponents();
/// Plugs the folder into what lies below it: ports, taps on farm objects, events. Once, before the first scene.
void ConnectLobbyFeatures();

}  // namespace harvale
