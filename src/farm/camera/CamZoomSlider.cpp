#include "farm/camera/CamZoomSlider.h"

#include "farm/camera/CamMovement.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(CamZoomSlider, Component, camZoomSlider)

/// Phones never show this slider (see `GameManager`).
void CamZoomSlider::OnStart() {
    const Ref<CamMovement> camera = CamMovement::instance();
    camZoomSlider->SetRange(camera->MinZoom(), camera->MaxZoom());
    SetZoomSliderValue(camera->GetCamZoom());
    camZoomSlider->onChanged.Add([](float zoom) { CamMovement::instance()->ChangeCamZoom(zoom); });
    Listen(camera->onZoom, [this](float zoom) { SetZoomSliderValue(zoom); });
}

}  // namespace harvale
