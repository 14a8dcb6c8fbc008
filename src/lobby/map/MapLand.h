#pragma once
/// The ground of the world map. A unit is a degree; x points to the east, z to the north. Fields and woods show only
/// when the map is zoomed in.

#include <map>

#include "engine/draw/Material.h"
#include "engine/scene/GameObject.h"
#include "lobby/map/Countryside.h"

namespace harvale {

class MapLand : public Component {
    HARVALE_COMPONENT(MapLand)
public:
    /// Draws the visible part of the map, which reaches `halfSize` degrees from `middle` to each side.
    void Show(GeoPoint middle, Vec2 halfSize);
    /// Draws the houses of a city, in place of those of the previous one.
    void ShowCity(GeoPoint place);
    /// True for land and the sand along its shores.
    bool IsLand(GeoPoint place) const { return continents.IsShownAsLand(Vec2(place.longitude, place.latitude)); }

protected:
    void OnCreate() override;

private:
    Ref<GameObject> Add(const std::string& name, FlatDrawing& drawing);

    CountrysideColors colors;
    Color land, shore, foam;
    float farthestFields = 7;  // fields show up to this half width of the view, in degrees

    Continents continents;
    std::map<std::pair<int, int>, Ref<GameObject>> squares;
    Ref<GameObject> city;
    std::shared_ptr<Material> paper = std::make_shared<Material>();
};

}  // namespace harvale
