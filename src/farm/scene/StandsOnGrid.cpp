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
    transform().SetEulerAngles({0, GetComponent<PlacedAsset>()->info.angle, 0});
    if (!Grids()) return;
    isSettled = true;
    const Vec3 place = NearestFreePlace(transform().Position());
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
    const AssetType type = GetComponent<PlacedAsset>()->info.type;
    return Grids()->IsGridCarpetFreeForInstance(type, carpetArea, place, object().InstanceId());
}

Vec3 StandsOnGrid::NearestFreePlace(Vec3 wanted) const {
    if (CanStandAt(wanted)) return Grids()->GetNearbyGridPositionForInstance(carpetArea, wanted);
    const AssetType type = GetComponent<PlacedAsset>()->info.type;
    return Grids()->GetClosestAvailableAreaForInstance(type, carpetArea, wanted, object().InstanceId());
}

void StandsOnGrid::OnDisable() {
    if (!isSettled) return;
    isSettled = false;
    if (const Ref<GridController> grids = Grids()) grids->FreeUpCarpetForInstance(object());
}

}  // namespace harvale
