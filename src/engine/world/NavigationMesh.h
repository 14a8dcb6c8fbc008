#pragma once
/// Where one can walk, in square tiles that are built one by one, and the shortest ways over them. Knows no scene
/// objects: `NavigationSurface` feeds it.

#include <array>
#include <memory>
#include <span>

#include "engine/world/Geometry.h"

class dtNavMesh;
class dtNavMeshQuery;

namespace harvale {

/// An obstacle: an upright box, seen from above.
struct Footprint {
    std::array<Vec2, 4> corners;  ///< x and z
    float bottom = 0, top = 0;

    static Footprint Of(const Solid& solid);
    /// The same obstacle, larger by this much on each side.
    Footprint Grown(float by) const;
    Bounds WorldBounds() const;
};

/// The corners of a way, without its start.
struct WalkPath {
    static constexpr int MOST = 64;
    std::array<Vec3, MOST> corners;
    int count = 0;
    bool isPartial = false;  ///< true when the target can't be reached: the way then ends as near to it as possible
};

class NavigationMesh {
public:
    struct Options {
        Bounds area;  ///< the walkable part of the world
        float walkerRadius = 0.4F, walkerHeight = 1.8F;
        float highestStep = 0.4F;
    };
    explicit NavigationMesh(const Options& options);
    ~NavigationMesh();

    int TileCount() const { return columns * rows; }
    Bounds TileBounds(int tile) const;
    /// `ground` has the boxes to walk on; the rest of the tile isn't walkable.
    void BuildTile(int tile, std::span<const Solid> ground, std::span<const Footprint> obstacles);

    /// False when the start or the end is too far from walkable ground.
    bool FindPath(Vec3 from, Vec3 to, WalkPath& path) const;

private:
    Options options;
    int columns, rows;
    std::unique_ptr<dtNavMesh, void (*)(dtNavMesh*)> mesh;
    std::unique_ptr<dtNavMeshQuery, void (*)(dtNavMeshQuery*)> query;
};

}  // namespace harvale
