#pragma once
/// The Bezier curve of a bent rod. It maps points of the straight rod to the bent one. All positions are in the local
/// space of the rod's foot, whose y axis runs along the straight rod.

#include <vector>

#include "engine/base/Math.h"

namespace harvale {

class RodCurve {
public:
    /// Control points from the foot to the tip.
    explicit RodCurve(std::vector<Vec3> points);

    /// True when some control point is off the straight line.
    bool IsBent() const { return bend != Vec3(0); }
    Vec3 PointAt(float t) const;
    Vec3 TangentAt(float t) const;
    /// Maps a point of the straight rod to the bent one. `length`: length of the straight rod.
    Vec3 Bent(Vec3 straight, float length) const;

private:
    /// The part of a point's offset from the rod's axis that lies in the direction of the bend, turned with the curve.
    Vec3 NormalAt(float t, Vec3 straight) const;

    std::vector<Vec3> points;
    Vec3 bend{0};  // direction in which the rod bends; 0 for a straight one
};

}  // namespace harvale
