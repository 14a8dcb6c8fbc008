#pragma once
/// Fits its canvas to the width of upright and ordinary screens and to the height of very wide ones, also when the
/// window changes its shape. Canvases without it always keep 1920 x 1080 in view.

#include "engine/ui/Canvas.h"

namespace harvale {

class CanvasScalerUpdater : public Component {
    HARVALE_COMPONENT(CanvasScalerUpdater)
public:
    /// Fits the canvas to the window's height if `isSet`, else to its width, until the window is resized.
    void SetCanvasScaling(bool isSet);

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    void UpdateScaling();

    Ref<Canvas> canvasScalar;
    int width = 0, height = 0;  // of the window, in pixels, when it was last looked at
};

}  // namespace harvale
