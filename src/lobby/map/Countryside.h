#pragma once
/// What one sees of the land from nearby: fields, woods, houses, roads and rivers. They follow from the degrees alone,
/// so that every player sees the same.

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

    /// One square of a degree, named by its lower left corner. Roads and rivers go on in the next ones.
    void DrawSquare(FlatDrawing& drawing, int x, int y) const;
    /// Houses round a market place.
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
