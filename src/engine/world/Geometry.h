#pragma once
/// Rays, and the solids that colliders are made of.

#include <optional>

#include "engine/base/Bounds.h"

namespace harvale {

struct Ray {
    Vec3 origin{0};
    Vec3 direction{0, 0, 1};  ///< of length 1

    Vec3 At(float distance) const { return origin + direction * distance; }
};

/// Tests one ray against many boxes. What all of these tests need is computed once.
class BoxTest {
public:
    explicit BoxTest(const Ray& ray) : origin(ray.origin), inverse(1.0F / ray.direction) {}
    /// Whether the ray touches the box before `length`.
    bool Touches(const Bounds& box, float length) const;

private:
    Vec3 origin, inverse;
};

/// A box turned any way, or a sphere, which has half sizes of 0 and a radius.
struct Solid {
    Vec3 center{0};
    glm::mat3 axes{1};  ///< of length 1
    Vec3 halfSize{0};
    float radius = 0;

    /// Makes a box from its centre and size in the space of an object.
    static Solid Box(const Mat4& toWorld, Vec3 center, Vec3 size);
    Bounds WorldBounds() const;

    struct Entry {
        float distance;
        Vec3 normal;
    };
    /// Where the ray enters this solid. None when it misses the solid or starts inside.
    std::optional<Entry> Intersect(const Ray& ray) const;
    /// The shortest way to move this solid out of the other one; none when they don't touch.
    std::optional<Vec3> SeparationFrom(const Solid& other) const;
};

}  // namespace harvale
