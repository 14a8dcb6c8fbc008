/*
 * Cuts the walkable area into square tiles, builds their polygons with Recast and searches ways
 * over them with Detour. For one tile, `BuildTile` enters the ground as heights, keeps a walker's
 * radius from its edges, cuts out the obstacles, and makes polygons that replace the tile's old
 * ones. `FindPath` then works on whatever tiles are present. As tiles are built one by one, a
 * change on the ground needs just the tiles it touches.
 */
#include "engine/world/NavigationMesh.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/DetourNavMeshQuery.h>
#include <recastnavigation/Recast.h>

#include "engine/base/Log.h"

namespace harvale {
namespace {

constexpr float cellSide = 0.25F, cellHeight = 0.1F;
constexpr int tileCells = 48;
// 48 cells of 0.25 make a tile 12 units wide.
constexpr float tileSide = tileCells * cellSide;
constexpr int mostCorners = 6;  // limit for one polygon
/// Greatest distance between walkable ground and a path's start or end, which may lie in the middle of a large
/// building.
constexpr float endsReach = 12;
// Detour's default filter refuses polygons without any flag, so each polygon needs at least this
// one.
constexpr unsigned short walkable = 1;

/// Builds the polygons of one tile from boxes of ground and from obstacles.
class TileBuild {
public:
    TileBuild(const NavigationMesh::Options& options, const Bounds& tile) : options(options) {
        // The tile is built with a margin, or its edges would be treated as the ends of the ground
        // and neighbours wouldn't join. A radius of 0.5 takes 2 + 3 = 5 cells, or 1.25 units on
        // each side.
        border = int(std::ceil(options.walkerRadius / cellSide)) + 3;
        const Vec3 margin = Vec3(float(border) * cellSide, 0, float(border) * cellSide);
        min = tile.min - margin;
        max = tile.max + margin;
    }

    // The order matters: obstacles are marked on the spans that `FillHeights` makes, and polygons
    // come from what is left walkable. False when a step fails.
    bool Run(std::span<const Solid> ground, std::span<const Footprint> obstacles) {
        if (!FillHeights(ground)) return false;
        for (const Footprint& obstacle : obstacles) MarkObstacle(obstacle);
        return MakePolygons();
    }

    /// The tile's data, owned by the caller; null when nothing in it is walkable.
    unsigned char* Pack(int column, int row, const Bounds& tile, int& size) {
        if (polygons->npolys == 0) return nullptr;
        // Recast leaves the flags at 0.
        std::fill_n(polygons->flags, polygons->npolys, walkable);
        dtNavMeshCreateParams params{};
        params.verts = polygons->verts;
        params.vertCount = polygons->nverts;
        params.polys = polygons->polys;
        params.polyAreas = polygons->areas;
        params.polyFlags = polygons->flags;
        params.polyCount = polygons->npolys;
        params.nvp = polygons->nvp;
        params.walkableHeight = options.walkerHeight;
        params.walkableRadius = options.walkerRadius;
        params.walkableClimb = options.highestStep;
        params.tileX = column;
        params.tileY = row;
        // The bounds without the margin, as Recast has already taken the border off the polygons.
        std::copy_n(&tile.min.x, 3, params.bmin);
        std::copy_n(&tile.max.x, 3, params.bmax);
        params.cs = cellSide;
        params.ch = cellHeight;
        params.buildBvTree = true;
        unsigned char* data = nullptr;
        return dtCreateNavMeshData(&params, &data, &size) ? data : nullptr;
    }

private:
    bool FillHeights(std::span<const Solid> ground) {
        const int cells = tileCells + border * 2;
        if (!rcCreateHeightfield(&context, *heights, cells, cells, &min.x, &max.x, cellSide, cellHeight)) return false;
        for (const Solid& box : ground) AddTop(box);
        // Height is rounded up and the step down, so rounding never lets a walker through too low
        // a gap or up too high a step: 1.75 becomes 18 cells, a step of 0.35 becomes 3.
        const int height = int(std::ceil(options.walkerHeight / cellHeight)),
                  step = int(options.highestStep / cellHeight);
        return rcBuildCompactHeightfield(&context, height, step, *heights, *spans) &&
               rcErodeWalkableArea(&context, int(std::ceil(options.walkerRadius / cellSide)), *spans);
    }

    /// Adds the top of a box as ground: the face that points up the most.
    void AddTop(const Solid& box) {
        // Boxes may lie on any side, so the axis closest to vertical is looked for.
        int up = 0;
        for (int i = 1; i < 3; ++i) {
            if (std::abs(box.axes[i].y) > std::abs(box.axes[up].y)) up = i;
        }
        const int a = (up + 1) % 3, b = (up + 2) % 3;
        // If that axis points down, the top is at its negative end.
        const Vec3 top = box.center + box.axes[up] * (box.axes[up].y < 0 ? -box.halfSize[up] : box.halfSize[up]);
        const Vec3 along = box.axes[a] * box.halfSize[a], across = box.axes[b] * box.halfSize[b];
        const std::array<Vec3, 4> face{top - along - across, top + along - across, top + along + across,
                                       top - along + across};
        // Two triangles that share the diagonal from corner 0 to corner 2. They are entered as
        // walkable outright, so their winding doesn't matter.
        for (const auto& [i, j, k] : {std::array{0, 1, 2}, std::array{0, 2, 3}}) {
            rcRasterizeTriangle(&context, &face[size_t(i)].x, &face[size_t(j)].x, &face[size_t(k)].x, RC_WALKABLE_AREA,
                                *heights);
        }
    }

    void MarkObstacle(const Footprint& obstacle) {
        // The ground's edges were drawn in before obstacles are marked, so the walker's radius has
        // to be added to each obstacle here. Paths can then treat the walker as a point.
        const Footprint grown = obstacle.Grown(options.walkerRadius);
        std::array<Vec3, 4> corners;
        // A footprint's y is the world's z. The height in the corners is unused, as the call below
        // gets its range of heights separately; ground above or below that range stays walkable.
        for (size_t i = 0; i < 4; ++i) corners[i] = {grown.corners[i].x, 0, grown.corners[i].y};
        // Begins two cells below the obstacle, so that rounded heights don't leave the ground under it walkable.
        rcMarkConvexPolyArea(&context, &corners[0].x, 4, obstacle.bottom - cellHeight * 2, obstacle.top, RC_NULL_AREA,
                             *spans);
    }

    bool MakePolygons() {
        // Tiny islands of fewer than 4 cells are dropped, and regions below 20 are merged into
        // neighbours where possible. Outlines may stray 1.3 cells from the true edge, which saves
        // corners.
        return rcBuildRegionsMonotone(&context, *spans, border, 4, 20) &&
               rcBuildContours(&context, *spans, 1.3F, 0, *contours) &&
               rcBuildPolyMesh(&context, *contours, mostCorners, *polygons);
    }

    // Recast's objects must go back through its own free functions, so each pointer carries the
    // matching one.
    template <class T>
    using Owned = std::unique_ptr<T, void (*)(T*)>;

    // A reference, so the options must outlive the build.
    const NavigationMesh::Options& options;
    int border;
    Vec3 min{0}, max{0};
    rcContext context{false};
    Owned<rcHeightfield> heights{rcAllocHeightfield(), rcFreeHeightField};
    Owned<rcCompactHeightfield> spans{rcAllocCompactHeightfield(), rcFreeCompactHeightfield};
    Owned<rcContourSet> contours{rcAllocContourSet(), rcFreeContourSet};
    Owned<rcPolyMesh> polygons{rcAllocPolyMesh(), rcFreePolyMesh};
};

const dtQueryFilter& Everything() {
    static const dtQueryFilter filter;
    return filter;
}

}  // namespace

// --- What stands in the way ------------------------------------------------------------------------------------------

Footprint Footprint::Of(const Solid& solid) {
    // Spheres and tilted boxes use the rectangle around their world bounds. An upright box, tilted
    // by less than about 8 degrees, gets its own turned corners instead, so that a wall standing
    // diagonally doesn't block the whole square around it.
    const Bounds bounds = solid.WorldBounds();
    Footprint print{{Vec2(bounds.min.x, bounds.min.z),
                     {bounds.max.x, bounds.min.z},
                     {bounds.max.x, bounds.max.z},
                     {bounds.min.x, bounds.max.z}},
                    bounds.min.y,
                    bounds.max.y};
    if (solid.radius > 0 || solid.axes[1].y < 0.99F) return print;
    const auto corner = [&](float x, float z) {
        const Vec3 point = solid.center + solid.axes * (solid.halfSize * Vec3(x, 0, z));
        return Vec2(point.x, point.z);
    };
    // Must go round the outline, as `Grown` takes corners 1 and 3 for the neighbours of corner 0.
    print.corners = {corner(-1, -1), corner(1, -1), corner(1, 1), corner(-1, 1)};
    return print;
}

Footprint Footprint::Grown(float by) const {
    Footprint grown = *this;
    const Vec2 along = corners[1] - corners[0], across = corners[3] - corners[0];
    // Moves each side outwards by `by`: a square from 0 to 2 grown by 0.5 reaches from -0.5 to
    // 2.5. The lower limit avoids a division by 0 for a footprint without width, which then
    // doesn't grow in that direction.
    const Vec2 a = along * (by / std::max(glm::length(along), 1e-4F)),
               b = across * (by / std::max(glm::length(across), 1e-4F));
    grown.corners = {corners[0] - a - b, corners[1] + a - b, corners[2] + a + b, corners[3] - a + b};
    return grown;
}

Bounds Footprint::WorldBounds() const {
    Bounds bounds;
    for (const Vec2 corner : corners) {
        bounds.Add({corner.x, bottom, corner.y});
        bounds.Add({corner.x, top, corner.y});
    }
    return bounds;
}

// --- The mesh --------------------------------------------------------------------------------------------------------

NavigationMesh::NavigationMesh(const Options& options)
    : options(options),
      columns(std::max(1, int(std::ceil(options.area.Size().x / tileSide)))),
      rows(std::max(1, int(std::ceil(options.area.Size().z / tileSide)))),
      mesh(dtAllocNavMesh(), dtFreeNavMesh),
      query(dtAllocNavMeshQuery(), dtFreeNavMeshQuery) {
    dtNavMeshParams params{};
    std::copy_n(&this->options.area.min.x, 3, params.orig);
    params.tileWidth = params.tileHeight = tileSide;
    params.maxTiles = TileCount();
    // Up to 1024 polygons a tile take 10 bits of a reference. Where references have 32 bits,
    // Detour keeps at least 10 for itself, which leaves 12 for tiles: more than 4096 tiles make
    // `init` fail.
    params.maxPolys = 1 << 10;
    if (dtStatusFailed(mesh->init(&params)) || dtStatusFailed(query->init(mesh.get(), 2048))) {
        Log::Error("The ground of {} tiles is too large to walk on", TileCount());
    }
}

NavigationMesh::~NavigationMesh() = default;

// Tiles are numbered row by row: with 5 columns, tile 7 is column 2 of row 1 and begins 24 units
// along x and 12 along z. Its height is that of the whole area.
Bounds NavigationMesh::TileBounds(int tile) const {
    const Vec3 min = options.area.min + Vec3(float(tile % columns) * tileSide, 0, float(tile / columns) * tileSide);
    return {min, Vec3(min.x + tileSide, options.area.max.y, min.z + tileSide)};
}

void NavigationMesh::BuildTile(int tile, std::span<const Solid> ground, std::span<const Footprint> obstacles) {
    const int column = tile % columns, row = tile / columns;
    // The old tile goes first, as Detour refuses a second one in the same place. If the build then
    // yields nothing, the place stays empty and can't be walked on.
    mesh->removeTile(mesh->getTileRefAt(column, row, 0), nullptr, nullptr);
    const Bounds bounds = TileBounds(tile);
    TileBuild build(options, bounds);
    int size = 0;
    unsigned char* data = build.Run(ground, obstacles) ? build.Pack(column, row, bounds, size) : nullptr;
    // With this flag the mesh owns the data and frees it with the tile. When adding fails, the
    // data still belongs to this method.
    if (data && dtStatusFailed(mesh->addTile(data, size, DT_TILE_FREE_DATA, 0, nullptr))) dtFree(data);
}

// --- Ways ------------------------------------------------------------------------------------------------------------

bool NavigationMesh::FindPath(Vec3 from, Vec3 to, WalkPath& path) const {
    // Half sizes of the box searched around each end: 12 units sideways but 4 up and down, so that
    // ground on a far higher or lower level isn't taken.
    const Vec3 extents(endsReach, 4, endsReach);
    Vec3 start{0}, end{0};
    dtPolyRef first = 0, last = 0;
    query->findNearestPoly(&from.x, &extents.x, &Everything(), &first, &start.x);
    query->findNearestPoly(&to.x, &extents.x, &Everything(), &last, &end.x);
    path.count = 0;
    // A reference stays 0 when no ground is within reach.
    if (!first || !last) return false;

    std::array<dtPolyRef, 512> polygons;
    int polygonCount = 0;
    query->findPath(first, last, &start.x, &end.x, &Everything(), polygons.data(), &polygonCount, int(polygons.size()));
    if (polygonCount == 0) return false;
    // When the goal is cut off, Detour returns the way to the polygon nearest to it. A way of more
    // than 512 polygons is cut short and counts as partial too.
    path.isPartial = polygons[size_t(polygonCount) - 1] != last;
    // A copy, as the call below writes to `end`, which then becomes the point of the last polygon
    // that is nearest to the goal.
    const Vec3 wanted = end;
    if (path.isPartial) query->closestPointOnPoly(polygons[size_t(polygonCount) - 1], &wanted.x, &end.x, nullptr);

    // One more than a path holds, because the first corner is the start itself, which the loop
    // below leaves out.
    std::array<Vec3, WalkPath::MOST + 1> corners;
    int cornerCount = 0;
    query->findStraightPath(&start.x, &end.x, polygons.data(), polygonCount, &corners[0].x, nullptr, nullptr,
                            &cornerCount, int(corners.size()));
    for (int i = 1; i < cornerCount; ++i) path.corners[size_t(path.count++)] = corners[size_t(i)];
    // Without corners, the start lies at the end, or beside the ground next to the end: the way then leads straight
    // there.
    if (path.count == 0) path.corners[size_t(path.count++)] = end;
    return true;
}

}  // namespace harvale
