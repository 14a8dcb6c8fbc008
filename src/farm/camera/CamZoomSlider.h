#pragma once
/// How far away the camera is, on a slider for those who have neither two fingers on a screen nor a wheel.

#include "engine/scene/Singletons.h"
#include "engine/ui/Slider.h"

namespace harvale {

class CamZoomSlider : public SingletonMono<CamZoomSlider> {
    HARVALE_COMPONENT(CamZoomSlider)
public:
    /// The player has changed the distance by other means.
    void SetZoomSliderValue(float zoomSliderVal) { camZoomSlider->SetWithoutEvent(zoomSliderVal); }

protected:
    void OnStart() override;

private:
    Needed<Slider> camZoomSlider;
};

}  // namespace harvale
