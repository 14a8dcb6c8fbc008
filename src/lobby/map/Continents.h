#pragma once
/// Where the earth has land. Coasts are as rough as a map of the whole world needs them.

#include <vector>

#include "lobby/map/FlatDrawing.h"
#include "lobby/map/GeoPoint.h"

namespace harvale {

class Continents {
public:
    /// Reads `assets/map/land.json`. Without it all is sea.
    Continents();

    bool IsLand(Vec2 place) const;
    /// Also the sand of the shores, under which narrow inlets disappear.
    bool IsShownAsLand(Vec2 place) const;
    void Draw(FlatDrawing& drawing, Color land, Color shore, Color foam) const;

private:
    struct Shore {
        std::vector<Vec2> corners;
        Vec2 lowest, highest;
        bool Surrounds(Vec2 place) const;
        bool IsWithin(float distance, Vec2 place) const;
    };
    std::vector<Shore> shores;  // of islands and of lakes in them
    std::vector<Vec2> corners;  // of all shores
    std::vector<int> triangles;
};

}  // namespace harvale
