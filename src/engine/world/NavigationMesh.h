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

/// What stands in the way: an upright box, seen from above.
struct Footprint {
    std::array<Vec2, 4> corners;  ///< x and z
    float bottom = 0, top = 0;

    static Footprint Of(const Solid& solid);
    /// Grown by this much on each side.
    Footprint Grown(float by) const;
    Bounds WorldBounds() const;
};

/// Corners of a way, the start left out.
struct WalkPath {
    static constexpr int MOST = 64;
    std::array<Vec3, MOST> corners;
    int count = 0;
    bool isPartial = false;  ///< ends where it comes nearest to a target that cannot be reached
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
    /// `ground` are boxes that are walked on; the rest of the tile is not walkable.
    void BuildTile(int tile, std::span<const Solid> ground, std::span<const Footprint> obstacles);

    /// False when one of the ends is nowhere near anything walkable.
    bool FindPath(Vec3 from, Vec3 to, WalkPath& path) const;

private:
    Options options;
    int columns, rows;
    std::unique_ptr<dtNavMesh, void (*)(dtNavMesh*)> mesh;
    std::unique_ptr<dtNavMeshQuery, void (*)(dtNavMeshQuery*)> query;
};

}  // namespace harvale
