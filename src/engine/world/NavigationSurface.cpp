#include "engine/world/NavigationSurface.h"

#include "engine/scene/World.h"
#include "engine/world/Physics.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(NavigationSurface, Component, size, ground, walkerRadius)
HARVALE_DEFINE_COMPONENT(NavigationObstacle, Component, center, size)

namespace {

constexpr size_t tilesAFrame = 2;

bool OverlapsFromAbove(const Bounds& a, const Bounds& b, float margin) {
    return a.min.x <= b.max.x + margin && b.min.x <= a.max.x + margin && a.min.z <= b.max.z + margin &&
           b.min.z <= a.max.z + margin;
}

}  // namespace

// --- Surface ---------------------------------------------------------------------------------------------------------

Ref<NavigationSurface> NavigationSurface::Current() {
    return World::On<NavigationSurface>().Last();
}

void NavigationSurface::OnStart() {
    const Vec3 middle = transform().Position();
    mesh = std::make_unique<NavigationMesh>(
        NavigationMesh::Options{.area = {middle - size * 0.5F, middle + size * 0.5F}, .walkerRadius = walkerRadius});
    for (int tile = 0; tile < mesh->TileCount(); ++tile) staleTiles.push_back(tile);
    FollowObstacles();
    BuildTiles(staleTiles.size());
}

void NavigationSurface::OnFrame() {
    FollowObstacles();
    BuildTiles(tilesAFrame);
}

void NavigationSurface::BuildTiles(size_t most) {
    for (; most > 0 && !staleTiles.empty(); --most) {
        BuildTile(staleTiles.back());
        staleTiles.pop_back();
    }
}

void NavigationSurface::MarkStale(const Bounds& bounds) {
    for (int tile = 0; mesh && tile < mesh->TileCount(); ++tile) {
        if (!OverlapsFromAbove(mesh->TileBounds(tile), bounds, walkerRadius + 1)) continue;
        if (std::find(staleTiles.begin(), staleTiles.end(), tile) == staleTiles.end()) staleTiles.push_back(tile);
    }
}

void NavigationSurface::FollowObstacles() {
    for (NavigationObstacle* obstacle : World::On<NavigationObstacle>()) {
        const uint32_t place = obstacle->transform().Version();
        if (place == obstacle->knownPlace) continue;
        obstacle->knownPlace = place;
        if (!obstacle->blocked.IsEmpty()) MarkStale(obstacle->blocked);
        MarkStale(obstacle->blocked = obstacle->Shape().WorldBounds());
    }
}

void NavigationSurface::BuildTile(int tile) {
    const Bounds bounds = mesh->TileBounds(tile);
    groundHere.clear();
    obstaclesHere.clear();
    for (const Collider* collider : World::On<Collider>()) {
        if (collider->isTrigger || !ground.Contains(collider->object().layer())) continue;
        if (OverlapsFromAbove(bounds, collider->WorldBounds(), 2)) groundHere.push_back(collider->WorldSolid());
    }
    for (const NavigationObstacle* obstacle : World::On<NavigationObstacle>()) {
        if (OverlapsFromAbove(bounds, obstacle->blocked, walkerRadius + 1)) obstaclesHere.push_back(obstacle->Shape());
    }
    mesh->BuildTile(tile, groundHere, obstaclesHere);
    ++version;
}

float NavigationSurface::GroundHeight(Vec3 point) const {
    const std::optional<RayHit> hit = Physics::GroundBelow(point, ground);
    return hit ? hit->point.y : point.y;
}

// --- Obstacle --------------------------------------------------------------------------------------------------------

void NavigationObstacle::OnDisable() {
    const Ref<NavigationSurface> surface = NavigationSurface::Current();
    if (surface && !blocked.IsEmpty()) surface->MarkStale(blocked);
    blocked = {};
}

Footprint NavigationObstacle::Shape() const {
    const Ref<Collider> collider = GetComponent<Collider>();
    if (size == Vec3(0) && collider) return Footprint::Of(collider->WorldSolid());
    return Footprint::Of(Solid::Box(transform().LocalToWorld(), center, size));
}

}  // namespace harvale
