#pragma once
/// The curve that a bent rod follows, and where it takes each point of the straight one. All places are in the space of
/// the rod's foot, whose y axis runs along the straight rod.

#include <vector>

#include "engine/base/Math.h"

namespace harvale {

class RodCurve {
public:
    /// Control points from the foot to the tip.
    explicit RodCurve(std::vector<Vec3> points);

    /// Some point leaves the straight line.
    bool IsBent() const { return bend != Vec3(0); }
    Vec3 PointAt(float t) const;
    Vec3 TangentAt(float t) const;
    /// Where a point of the straight rod goes; `length` is that of the straight rod.
    Vec3 Bent(Vec3 straight, float length) const;

private:
    /// The offset of a point across the rod, turned with the curve.
    Vec3 NormalAt(float t, Vec3 straight) const;

    std::vector<Vec3> points;
    Vec3 bend{0};  // to which side
};

}  // namespace harvale
