#pragma once
/// A box along the world's axes. A new one is empty.

#include <limits>

#include "engine/base/Math.h"

namespace harvale {

struct Bounds {
    Vec3 min{std::numeric_limits<float>::infinity()};
    Vec3 max{-std::numeric_limits<float>::infinity()};

    bool IsEmpty() const { return min.x > max.x; }
    Vec3 Center() const { return (min + max) * 0.5F; }
    Vec3 Size() const { return IsEmpty() ? Vec3(0) : max - min; }
    void Add(Vec3 point) {
        min = glm::min(min, point);
        max = glm::max(max, point);
    }
    void Add(const Bounds& other) {
        min = glm::min(min, other.min);
        max = glm::max(max, other.max);
    }
    bool Overlaps(const Bounds& other) const {
        return glm::all(glm::lessThanEqual(min, other.max)) && glm::all(glm::greaterThanEqual(max, other.min));
    }
    bool operator==(const Bounds&) const = default;
};

/// The box along the world's axes that holds a box of another space.
Bounds Transformed(const Bounds& box, const Mat4& toWorld);

}  // namespace harvale
