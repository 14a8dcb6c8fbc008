#include "farm/older/CamerajoyPad.h"

#include "farm/older/CameraController.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(CamerajoyPad, Component)

void CamerajoyPad::OnPointerDown(const PointerEvent&) {
    const Ref<CameraController> camera = CameraController::instance();
    camera->EnableHorizonView(false);
    if (++clickCount < 2) return;
    camera->ToggleFPSMode(!camera->fpsView);
    clickCount = 0;
}

void CamerajoyPad::OnPointerUp(const PointerEvent&) {
    constexpr double secondsBetweenPresses = 1;
    CameraController::instance()->DisableHorizonView();
    CancelCall(reset);
    reset = CallLater(secondsBetweenPresses, [this] { clickCount = 0; });
}

}  // namespace harvale
