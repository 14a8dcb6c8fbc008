#pragma once
/// A rectangle of square cells on the farm's ground, and which object stands on each.

#include <vector>

#include "engine/scene/GameObject.h"
#include "session/AssetType.h"

namespace harvale {

/// The size of an object's footprint: a value k covers k + 1 cells along each side.
enum class Carpet { R0xC0, R1xC1, R2xC2, R3xC3, R4xC4, R5xC5, R6xC6, R7xC7, R8xC8, R9xC9, R10x10, R11xC11 };
HARVALE_ENUM(Carpet, R0xC0, R1xC1, R2xC2, R3xC3, R4xC4, R5xC5, R6xC6, R7xC7, R8xC8, R9xC9, R10x10, R11xC11)

/// A cell, counted along world x and z from the grid's lower corner. It may lie outside the grid.
struct Cell {
    int x = 0, z = 0;
    bool operator==(const Cell&) const = default;
};

class Grid : public Component {
    HARVALE_COMPONENT(Grid)
public:
    bool canAssetPlacable(AssetType type) const;
    /// True for points inside the grid; its edges don't count.
    bool IsPointInThisInstance(Vec3 point) const;

    Cell CellAt(Vec3 point) const;
    /// The lower corner of a footprint whose middle is near the point.
    Cell OriginOf(Carpet carpet, Vec3 point) const;
    /// The middle of a footprint, on the ground.
    Vec3 GetCenterPoint(Carpet carpet, Cell origin) const;
    /// The middle of the footprint nearest to the point, free or not.
    Vec3 GetNearByGridPosition(Carpet carpet, Vec3 point) const;

    /// True when the whole footprint lies inside the grid and on free cells. Cells of the object `instanceId` count as
    /// free.
    bool IsGridCarpetFree(Carpet carpet, Cell origin, int instanceId = 0) const;
    bool IsGridCarpetFree(AssetType type, Carpet carpet, Vec3 point, int instanceId = 0) const;
    /// The middle of a free footprint near the point; zero when none is found.
    Vec3 GetClosestAvailableArea(Carpet carpet, Vec3 point) const;
    /// The middle of the free footprint closest to the point, which may lie beside the grid; zero when the grid is
    /// full.
    Vec3 NearestFreePlace(Carpet carpet, Vec3 point, int instanceId) const;

    /// Marks the cells of a footprint as taken, but none of them when it sticks out of the grid.
    void OccupyCarpet(Carpet carpet, Vec3 point, int instanceId);
    void FreeUpCarpet(int instanceId);

    void ShowGridLines();
    void HideGridLines();

    int noOfGrids_x = 0, noOfGrids_y = 0;

protected:
    void OnCreate() override;

private:
    int& At(int x, int z) { return grids[size_t(x * noOfGrids_y + z)]; }
    int At(int x, int z) const { return grids[size_t(x * noOfGrids_y + z)]; }
    bool Contains(Carpet carpet, Cell origin) const;
    Vec3 MiddleOf(Carpet carpet, Cell origin) const;  ///< at height 0
    std::vector<Vec3> LinePoints() const;
    Routine FadeLines(float goal);

    Vec2 size{10};  ///< length along world x and z; this object is in the middle
    float sqrWidth = 1, sqrHeight = 1;
    float nodeOffset_Y = 0.05F;  ///< height above the ground: a footprint's middle must not be zero, which means "none"
    std::string groundmask = "Ground";
    std::vector<AssetType> accetableAssetsObject{AssetType::Crop};

    Vec3 gridStartingPoint{0};
    std::vector<int> grids;  ///< 0 = free, else the id of the object that stands there
    float opacityOfLines = 0;
    RoutineId fadingLines;
};

}  // namespace harvale
