#pragma once
/// Answers where the land is flat, how high it lies, and where paths and lakes run. Everything that is built on the
/// land asks it.

#include "farm/scenery/LandscapePlan.h"
#include "farm/scenery/SmoothCurve.h"

namespace harvale {

/// Soft patches of no regular shape, as values from -1 to 1. The larger `waves`, the smaller the patches.
float PatchesAt(Vec2 place, Vec4 waves);

class Landscape {
public:
    explicit Landscape(LandscapePlan plan);

    const LandscapePlan& Plan() const { return plan; }
    /// Curves of the plan's paths and shores, in its order.
    const std::vector<SmoothCurve>& Paths() const { return paths; }
    const std::vector<SmoothCurve>& Shores() const { return shores; }

    /// Distance to the edge of the nearest meadow; below 0 inside.
    float BeyondMeadows(Vec2 place) const;
    /// Height of the land; 0 on all meadows.
    float HeightAt(Vec2 place) const;
    Vec3 OnGround(Vec2 place) const { return {place.x, HeightAt(place), place.y}; }
    /// Whether neither path nor lake comes nearer than `room`.
    bool IsGrass(Vec2 place, float room) const;

    /// Middle and radius of a circle round all meadows.
    Vec2 Middle() const { return middle; }
    float Radius() const { return radius; }

private:
    const LandscapePlan plan;
    std::vector<SmoothCurve> paths, shores;
    Vec2 middle{0};
    float radius = 0;
};

}  // namespace harvale
