#pragma once
/// The ground of the world map, one unit a degree, x to the east and z to the north. Near by it has fields and woods,
/// farther out plain land and sea.

#include <map>

#include "engine/draw/Material.h"
#include "engine/scene/GameObject.h"
#include "lobby/map/Countryside.h"

namespace harvale {

class MapLand : public Component {
    HARVALE_COMPONENT(MapLand)
public:
    /// Draws what is seen: so many degrees around a place.
    void Show(GeoPoint middle, Vec2 halfSize);
    /// The houses of a city, in place of those shown before.
    void ShowCity(GeoPoint place);
    /// Also on the sand of its shores.
    bool IsLand(GeoPoint place) const { return continents.IsShownAsLand(Vec2(place.longitude, place.latitude)); }

protected:
    void OnCreate() override;

private:
    Ref<GameObject> Add(const std::string& name, FlatDrawing& drawing);

    CountrysideColors colors;
    Color land, shore, foam;
    float farthestFields = 7;  // half the width of the view, in degrees

    Continents continents;
    std::map<std::pair<int, int>, Ref<GameObject>> squares;
    Ref<GameObject> city;
    std::shared_ptr<Material> paper = std::make_shared<Material>();
};

}  // namespace harvale
