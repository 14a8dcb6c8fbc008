#pragma once
/// The outlines of the earth's land, only as detailed as a map of the whole world needs them.

#include <vector>

#include "lobby/map/FlatDrawing.h"
#include "lobby/map/GeoPoint.h"

namespace harvale {

class Continents {
public:
    /// Reads `assets/map/land.json`. If that fails, the map shows only sea.
    Continents();

    bool IsLand(Vec2 place) const;
    /// True for land, and for the sand that is drawn along the shores and covers narrow inlets.
    bool IsShownAsLand(Vec2 place) const;
    void Draw(FlatDrawing& drawing, Color land, Color shore, Color foam) const;

private:
    struct Shore {
        std::vector<Vec2> corners;
        Vec2 lowest, highest;
        bool Surrounds(Vec2 place) const;
        bool IsWithin(float distance, Vec2 place) const;
    };
    std::vector<Shore> shores;  // outlines of land, and of lakes in it
    std::vector<Vec2> corners;  // the corners of all shores
    std::vector<int> triangles;
};

}  // namespace harvale
