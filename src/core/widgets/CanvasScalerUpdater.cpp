#include "core/widgets/CanvasScalerUpdater.h"

#include "engine/scene/GameObject.h"
#include "engine/ui/Screen.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(CanvasScalerUpdater, Component, (SetCanvasScaling), canvasScalar)

void CanvasScalerUpdater::OnStart() {
    canvasScalar = GetComponent<Canvas>();
    UpdateScaling();
}

void CanvasScalerUpdater::OnFrame() {
    if (Vec2(width, height) != Screen::Size()) UpdateScaling();
}

void CanvasScalerUpdater::UpdateScaling() {
    width = int(Screen::Size().x);
    height = int(Screen::Size().y);
    SetCanvasScaling(width >= 2 * height);
}

void CanvasScalerUpdater::SetCanvasScaling(bool isSet) {
    if (canvasScalar) canvasScalar->match = isSet ? 1 : 0;
}

}  // namespace harvale
