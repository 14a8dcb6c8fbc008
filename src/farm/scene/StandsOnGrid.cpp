#include "farm/scene/StandsOnGrid.h"

#include "farm/scene/GameManager.h"
#include "session/AssetInfo.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(StandsOnGrid, Component, carpetArea)

void StandsOnGrid::OnStart() {
    if (!isSettled) Settle();
}

void StandsOnGrid::Settle() {
    const AssetInfo& info = GetComponent<PlacedAsset>()->info;
    transform().SetEulerAngles({0, info.angle, 0});
    const Ref<GridController> grids = GameManager::exists() ? GameManager::instance()->gridSystem : nullptr;
    if (!grids) return;
    isSettled = true;
    const Vec3 stored = transform().Position();
    const Vec3 place = grids->IsGridCarpetFreeForInstance(info.type, carpetArea, stored)
                           ? grids->GetNearbyGridPositionForInstance(carpetArea, stored)
                           : grids->GetClosestAvailableAreaForInstance(info.type, carpetArea, stored);
    if (SamePlace(place, Vec3(0))) return;
    transform().SetPosition(place);
    grids->OccupyCarpet(carpetArea, place, object().InstanceId());
}

void StandsOnGrid::OnDisable() {
    if (!isSettled || !GameManager::exists()) return;
    isSettled = false;
    if (const Ref<GridController> grids = GameManager::instance()->gridSystem) grids->FreeUpCarpetForInstance(object());
}

}  // namespace harvale
