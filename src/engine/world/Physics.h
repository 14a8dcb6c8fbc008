#pragma once
/// Finds what a ray hits in the 3D world.
///
///     if (const auto hit = Physics::Raycast(camera->RayThrough(pixels), {.layers = {"Ground"}})) Place(hit->point);
///
/// Rays hit every collider that is switched on, triggers included. A ray that starts inside a collider ignores that
/// one.

#include "engine/world/Collider.h"
#include "engine/world/LayerMask.h"

namespace harvale {

struct RayHit {
    Vec3 point{0};
    Vec3 normal{0, 1, 0};
    float distance = 0;
    Ref<Collider> collider;
    Ref<GameObject> object;  ///< the object that carries the collider
};

struct RayOptions {
    LayerMask layers;
    float length = std::numeric_limits<float>::infinity();
};

class Physics {
public:
    /// The nearest hit; none when the ray hits nothing.
    static std::optional<RayHit> Raycast(const Ray& ray, const RayOptions& options = {});
    /// The first hit on the way from one point to the other.
    static std::optional<RayHit> Linecast(Vec3 from, Vec3 to, LayerMask layers = {});
    /// Finds the ground at a point, by a ray straight down from 100 units above it.
    static std::optional<RayHit> GroundBelow(Vec3 point, LayerMask layers = {});
};

}  // namespace harvale
