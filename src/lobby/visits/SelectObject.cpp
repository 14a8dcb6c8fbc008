#include "lobby/visits/SelectObject.h"

#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/text/Numbers.h"
#include "engine/ui/Pointer.h"
#include "engine/world/CameraView.h"
#include "engine/world/Physics.h"
#include "engine/world/PointerOnColliders.h"
#include "lobby/visits/CoPlayerFarmStoragePanel.h"
#include "lobby/visits/CoPlayerShedPanel.h"
#include "session/AssetIds.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SelectObject, Component, clickDuration)

namespace {

/// Signs go first, as the colliders of buildings reach over the signs beside them.
Ref<GameObject> ObjectAt(Vec2 pixels) {
    const Ray ray = CameraView::Main()->RayThrough(pixels);
    if (const std::optional<RayHit> sign = Physics::Raycast(ray, {.layers = {"Sign"}})) return sign->object;
    return PointerOnColliders::ObjectAt(pixels);
}

}  // namespace

void SelectObject::OnFrame() {
    const Input& input = Input::Get();
    if (input.IsPointerPressed()) {
        const bool isOnFarm = !Pointer::IsOverInterface();
        selectedObject = isOnFarm ? ObjectAt(input.PointerPosition()) : Ref<GameObject>();
        touchDownTime = Clock::Get().GameSeconds();
    }
    if (!input.IsPointerReleased() || !selectedObject || Pointer::IsOverInterface()) return;
    if (Clock::Get().GameSeconds() < touchDownTime + clickDuration) ObjectSelected();
}

void SelectObject::ObjectSelected() {
    const Ref<PlacedAsset> asset = selectedObject->GetComponentInParent<PlacedAsset>();
    if (!asset) return;
    const AssetInfo& info = asset->info;
    if (info.type == AssetType::AnimalShelter)
        CoPlayerShedPanel::instance()->Show(ParseInteger(info.id).value_or(0), asset->object());
    else if (info.type == AssetType::House)
        CoPlayerShedPanel::instance()->Show(AssetIds::SUPER_HERO_SHED_ID, asset->object());
    else if (selectedObject != &asset->object())
        CoPlayerFarmStoragePanel::instance()->SelectStructure(info.id, asset->object());
}

}  // namespace harvale
