#pragma once
/// All grids of the farm. Each request goes to the grid under the given point. Cells of the object `instanceId` count
/// as free.

#include "engine/scene/Singletons.h"
#include "farm/grid/Grid.h"

namespace harvale {

class GridController : public SingletonMono<GridController> {
    HARVALE_COMPONENT(GridController)
public:
    std::vector<Ref<Grid>> myGrid;  ///< searched in this order

    Ref<Grid> GetCurrentGridInstanceByPosition(Vec3 point);
    /// The middle of the nearest footprint; zero when the point lies on no grid.
    Vec3 GetNearbyGridPositionForInstance(Carpet carpet, Vec3 point);
    bool IsGridCarpetFreeForInstance(AssetType type, Carpet carpet, Vec3 point, int instanceId = 0);
    /// Where a new object first stands: at the nearest free footprint on the grid under the point, else on the first
    /// grid that has room. Zero when all that take the type are full.
    Vec3 GetClosestAvailableAreaForInstance(AssetType type, Carpet carpet, Vec3 point);
    /// The free place closest to a point, which may lie beside all grids. Zero when all that take the type are full.
    Vec3 NearestFreePlace(AssetType type, Carpet carpet, Vec3 point, int instanceId = 0) const;

    void OccupyCarpet(Carpet carpet, Vec3 point, int instanceId);
    /// Frees the object's cells, on whichever grid they are.
    void FreeUpCarpetForInstance(const GameObject& object);

    void ShowAvailableGridLinesByObject(AssetType type);
    void HideAvailableGridLines();
};

}  // namespace harvale
