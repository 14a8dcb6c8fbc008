/*
 * Answers where a ray enters a box or sphere and how far to push two solids apart, as one vector.
 * A solid with a radius above 0 takes the sphere's formulas, any other the box's. Box code works
 * in the box's own space: as the axes are at right angles and of length 1, `vector * axes` turns
 * into that space and `axes * vector` turns back.
 */
#include "engine/world/Geometry.h"

#include <cmath>

namespace harvale {
namespace {

constexpr float neverHit = std::numeric_limits<float>::infinity();

// A point inside the box comes back unchanged, as clamping doesn't move it. With half sizes of 1,
// local (3, 0.5, 0) becomes (1, 0.5, 0).
Vec3 ClosestPoint(const Solid& box, Vec3 point) {
    const Vec3 local = (point - box.center) * box.axes;
    return box.center + box.axes * glm::clamp(local, -box.halfSize, box.halfSize);
}

// Solves the quadratic for a direction of length 1. From 5 units before a sphere of radius 1,
// `along` is -5, `outside` 24 and `root` 1, so the ray enters at 4.
std::optional<Solid::Entry> IntersectSphere(const Solid& sphere, const Ray& ray) {
    const Vec3 fromCenter = ray.origin - sphere.center;
    const float along = glm::dot(fromCenter, ray.direction);
    const float outside = glm::dot(fromCenter, fromCenter) - sphere.radius * sphere.radius;
    const float root = along * along - outside;
    if (outside <= 0 || along > 0 || root < 0) return std::nullopt;
    const float distance = -along - std::sqrt(root);
    return Solid::Entry{distance, (ray.At(distance) - sphere.center) / sphere.radius};
}

// Cuts the ray by three pairs of sides: it is inside from the last entry to the first exit.
std::optional<Solid::Entry> IntersectBox(const Solid& box, const Ray& ray) {
    const Vec3 origin = (ray.origin - box.center) * box.axes;
    const Vec3 direction = ray.direction * box.axes;
    float in = -neverHit, out = neverHit;
    int side = 0;
    for (int i = 0; i < 3; ++i) {
        // A ray along this pair of sides never crosses them, so it must already start between
        // them.
        if (std::abs(direction[i]) < 1e-9F) {
            if (std::abs(origin[i]) > box.halfSize[i]) return std::nullopt;
            continue;
        }
        // Origin -5, direction 1 and half size 1 give 5 and 1: in at 4, out at 6.
        const float middle = -origin[i] / direction[i], half = std::abs(box.halfSize[i] / direction[i]);
        if (middle - half > in) {
            in = middle - half;
            side = i;
        }
        out = std::min(out, middle + half);
    }
    // A negative entry means that the ray starts inside or the box lies behind it.
    if (in < 0 || in > out) return std::nullopt;
    return Solid::Entry{in, box.axes[side] * (direction[side] > 0 ? -1.0F : 1.0F)};
}

std::optional<Vec3> SphereSeparation(const Solid& sphere, Vec3 point, float radius) {
    const Vec3 apart = sphere.center - point;
    const float distance = glm::length(apart), overlap = radius - distance;
    if (overlap <= 0) return std::nullopt;
    // With both centres in one place there is no direction to push in, so up is chosen.
    return distance < 1e-5F ? Vec3(0, overlap, 0) : apart * (overlap / distance);
}

/// Tests the separating axes: boxes are apart when their projections on one of these are.
std::optional<Vec3> BoxSeparation(const Solid& a, const Solid& b) {
    const Vec3 apart = a.center - b.center;
    Vec3 best{0};
    float least = neverHit;
    const auto overlapsAlong = [&](Vec3 axis) {
        const float length = glm::length(axis);
        // Parallel edges have a cross product near 0, which can't be normalized; the boxes' own
        // axes cover that case.
        if (length < 1e-4F) return true;
        axis /= length;
        const float reach =
            glm::dot(glm::abs(axis * a.axes), a.halfSize) + glm::dot(glm::abs(axis * b.axes), b.halfSize);
        const float distance = glm::dot(apart, axis), overlap = reach - std::abs(distance);
        if (overlap <= 0) return false;
        if (overlap < least) {
            least = overlap;
            // The sign makes the push lead `a` away from `b`. Centres 1.5 apart with a reach of 2
            // give a push of 0.5.
            best = axis * (distance < 0 ? -overlap : overlap);
        }
        return true;
    };
    for (int i = 0; i < 3; ++i) {
        if (!overlapsAlong(b.axes[i]) || !overlapsAlong(a.axes[i])) return std::nullopt;
    }
    // Pairs each axis of `a` with each of `b`: 5 means axis 1 of `a` and axis 2 of `b`.
    for (int i = 0; i < 9; ++i) {
        if (!overlapsAlong(glm::cross(a.axes[i / 3], b.axes[i % 3]))) return std::nullopt;
    }
    return best;
}

}  // namespace

bool BoxTest::Touches(const Bounds& box, float length) const {
    const Vec3 a = (box.min - origin) * inverse, b = (box.max - origin) * inverse;
    const Vec3 in = glm::min(a, b), out = glm::max(a, b);
    // A ray along a side gives 0 * infinity, which must not count as a miss: hence the order of the comparisons.
    const float from = std::max(std::max(0.0F, in.x), std::max(in.y, in.z));
    const float to = std::min(std::min(length, out.x), std::min(out.y, out.z));
    // Equal distances count as a touch.
    return !(from > to);
}

Solid Solid::Box(const Mat4& toWorld, Vec3 center, Vec3 size) {
    Solid box{Vec3(toWorld * Vec4(center, 1))};
    for (int i = 0; i < 3; ++i) {
        // A column's length is the object's scale on that axis: size 2 at scale 3 gives a half
        // size of 3.
        const float scale = glm::length(Vec3(toWorld[i]));
        // A box scaled to 0 has no direction left, and keeps the world's axes.
        if (scale > 0) box.axes[i] = Vec3(toWorld[i]) / scale;
        box.halfSize[i] = std::abs(size[i]) * scale / 2;
    }
    return box;
}

// Sums how far each half side reaches along the world's axes; for a sphere just the radius
// remains.
Bounds Solid::WorldBounds() const {
    const Vec3 reach =
        glm::abs(axes[0]) * halfSize.x + glm::abs(axes[1]) * halfSize.y + glm::abs(axes[2]) * halfSize.z + radius;
    return {center - reach, center + reach};
}

std::optional<Solid::Entry> Solid::Intersect(const Ray& ray) const {
    return radius > 0 ? IntersectSphere(*this, ray) : IntersectBox(*this, ray);
}

std::optional<Vec3> Solid::SeparationFrom(const Solid& other) const {
    if (radius > 0 && other.radius > 0) return SphereSeparation(*this, other.center, radius + other.radius);
    if (radius > 0) return SphereSeparation(*this, ClosestPoint(other, center), radius);
    // The swapped call has a sphere on the left, so it ends in the branch above; its push moves
    // the other solid and is turned round.
    if (other.radius > 0) {
        const std::optional<Vec3> way = other.SeparationFrom(*this);
        return way ? std::optional(-*way) : std::nullopt;
    }
    return BoxSeparation(*this, other);
}

}  // namespace harvale
