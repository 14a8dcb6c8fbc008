#pragma once
/// Draws widgets on a screen of 1920 x 1080.

#include "core/widgets/WidgetTest.h"
#include "engine/draw/GraphicsDevice.h"
#include "engine/ui/InterfaceDrawing.h"

namespace harvale {

class DrawnTest : public WidgetTest {
protected:
    Bitmap Draw() {
        Frame();
        drawing.Collect();
        device->BeginFrame({0, 0, 0, 1});
        drawing.Draw(*device);
        return device->ReadPixels();
    }

    std::unique_ptr<GraphicsDevice> device = GraphicsDevice::CreateHeadless(1920, 1080);
    InterfaceDrawing drawing;
};

}  // namespace harvale
