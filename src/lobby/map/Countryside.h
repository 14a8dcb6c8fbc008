#pragma once
/// Draws what shows on the land when the map is zoomed in: fields, woods, houses, roads and rivers. All of it depends
/// only on longitude and latitude, so that every player sees the same.

#include "engine/draw/Palette.h"
#include "lobby/map/Continents.h"

namespace harvale {

struct CountrysideColors {
    std::vector<Color> fields, roofs;

    HARVALE_RECORD(CountrysideColors, fields, roofs)
};

class Countryside {
public:
    Countryside(const Continents& continents, CountrysideColors colors) : continents(continents), colors(colors) {}

    /// Draws a square of 1 x 1 degrees, whose lower left corner is at `x` and `y`. Roads and rivers go on in the
    /// squares beside it.
    void DrawSquare(FlatDrawing& drawing, int x, int y) const;
    /// Draws houses around a market place.
    void DrawCity(FlatDrawing& drawing, Vec2 middle) const;

private:
    void DrawField(FlatDrawing& drawing, int x, int y) const;
    void DrawWood(FlatDrawing& drawing, Vec2 middle, int x, int y) const;
    void DrawHouse(FlatDrawing& drawing, Vec2 middle, int layer, float chance) const;
    void DrawCourses(FlatDrawing& drawing, int x, int y, bool isRoad) const;

    const Continents& continents;
    CountrysideColors colors;
};

}  // namespace harvale
