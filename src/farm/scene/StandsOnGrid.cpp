#include "farm/scene/StandsOnGrid.h"

#include "farm/scene/GameManager.h"
#include "session/AssetInfo.h"

namespace harvale {
namespace {

Ref<GridController> Grids() {
    return GameManager::exists() ? GameManager::instance()->gridSystem : nullptr;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(StandsOnGrid, Component, carpetArea)

void StandsOnGrid::OnStart() {
    if (!isSettled) Settle();
}

void StandsOnGrid::Settle() {
    const AssetInfo& info = GetComponent<PlacedAsset>()->info;
    transform().SetEulerAngles({0, info.angle, 0});
    const Ref<GridController> grids = Grids();
    if (!grids) return;
    isSettled = true;
    const Vec3 stored = transform().Position();
    const Vec3 place =
        CanStandAt(stored) ? stored : grids->GetClosestAvailableAreaForInstance(info.type, carpetArea, stored);
    if (!SamePlace(place, Vec3(0))) MoveToGrid(place);
}

void StandsOnGrid::MoveToGrid(Vec3 place) {
    const Ref<GridController> grids = Grids();
    grids->FreeUpCarpetForInstance(object());
    const Vec3 onCells = grids->GetNearbyGridPositionForInstance(carpetArea, place);
    transform().SetPosition(SamePlace(onCells, Vec3(0)) ? place : onCells);
    grids->OccupyCarpet(carpetArea, transform().Position(), object().InstanceId());
}

bool StandsOnGrid::CanStandAt(Vec3 place) const {
    const Ref<Grid> grid = Grids()->GetCurrentGridInstanceByPosition(place);
    if (!grid || !grid->canAssetPlacable(GetComponent<PlacedAsset>()->info.type)) return false;
    return grid->IsGridCarpetFree(carpetArea, grid->OriginOf(carpetArea, place), object().InstanceId());
}

void StandsOnGrid::OnDisable() {
    if (!isSettled) return;
    isSettled = false;
    if (const Ref<GridController> grids = Grids()) grids->FreeUpCarpetForInstance(object());
}

}  // namespace harvale
