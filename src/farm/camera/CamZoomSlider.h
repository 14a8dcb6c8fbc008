#pragma once
/// A slider for the camera's distance, for players who have neither a touchscreen nor a mouse wheel.

#include "engine/scene/Singletons.h"
#include "engine/ui/Slider.h"

namespace harvale {

class CamZoomSlider : public SingletonMono<CamZoomSlider> {
    HARVALE_COMPONENT(CamZoomSlider)
public:
    /// Shows a distance that was set by other means. Doesn't move the camera.
    void SetZoomSliderValue(float zoomSliderVal) { camZoomSlider->SetWithoutEvent(zoomSliderVal); }

protected:
    void OnStart() override;

private:
    Needed<Slider> camZoomSlider;
};

}  // namespace harvale
