#pragma once
/// A line that runs smoothly through some points of the ground: paths, shores.

#include <vector>

#include "engine/base/Math.h"

namespace harvale {

class SmoothCurve {
public:
    SmoothCurve() = default;
    /// Corners lie about `step` apart. A closed curve leads from its last point back to the first.
    SmoothCurve(const std::vector<Vec2>& through, bool isClosed, float step);

    const std::vector<Vec2>& Corners() const { return corners; }
    /// Unit vector to the left of someone who walks along the curve.
    Vec2 SideAt(size_t corner) const;
    /// Infinite when the curve is empty.
    float DistanceTo(Vec2 place) const;
    /// Whether a closed curve runs round the place.
    bool Encloses(Vec2 place) const;

private:
    std::vector<Vec2> corners;
    bool isClosed = false;
};

}  // namespace harvale
