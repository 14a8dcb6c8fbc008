#include "core/effects/PositionObjects.h"

#include "engine/scene/RectTransform.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(PositionObjects, Component,
                                      (topLeft, topMiddle, topRight, middleLeft, middle, middleRight, bottomLeft,
                                       bottomMiddle, bottomRight))

void PositionObjects::Place(const std::string& uiObject, Vec2 point) {
    const Ref<GameObject> found = World::Get().FindObject(uiObject);
    if (!found || !found->rect()) return;
    found->rect()->SetAnchors(point, point);
    found->rect()->SetPivot(point);
}

}  // namespace harvale
