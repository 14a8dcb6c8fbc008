#pragma once
/// Keeps a farm object on the placement grid: on whole cells, turned as its record says, and nothing else on its place.

#include "engine/scene/Component.h"
#include "farm/grid/Grid.h"

namespace harvale {

class StandsOnGrid : public Component {
    HARVALE_COMPONENT(StandsOnGrid)
public:
    Carpet carpetArea = Carpet::R0xC0;  ///< its footprint

    /// Goes to the cells where it stands. When these are taken or belong to no grid it goes to the nearest free ones,
    /// and stays where it is when the farm is full.
    void Settle();
    /// Takes the cells around a place, whoever had them, and gives up its own.
    void MoveToGrid(Vec3 place);
    /// On a grid that takes its kind, and on nobody else's cells.
    bool CanStandAt(Vec3 place) const;
    /// The cells there, or the nearest ones where it can stand; beside all grids, those of another grid. Zero when the
    /// farm is full.
    Vec3 NearestFreePlace(Vec3 wanted) const;

protected:
    void OnStart() override;
    void OnDisable() override;

private:
    bool isSettled = false;
};

}  // namespace harvale
