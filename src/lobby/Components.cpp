#include "lobby/Components.h"

#include "engine/scene/ComponentType.h"
#include "lobby/map/MapController.h"
#include "lobby/map/MapUiController.h"

namespace harvale {

void RegisterLobbyFeaturesComponents() {
    RegisterComponents<MapController, MapLand, MapMarker, MapUiController, WorldMapView>();
}

void ConnectLobbyFeatures() {}

}  // namespace harvale
