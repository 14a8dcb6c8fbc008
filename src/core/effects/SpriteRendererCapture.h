#pragma once
/// Tool for making sprites: turns a model about its upright axis, and saves the camera's picture at each step as a
/// file.

#include "engine/world/CameraView.h"

namespace harvale {

class SpriteRendererCapture : public Component {
    HARVALE_COMPONENT(SpriteRendererCapture)
public:
    static constexpr int sidePixels = 256;

protected:
    void OnStart() override;

private:
    Routine CaptureAll();

    Needed<GameObject> targetObject;
    Needed<CameraView> renderCamera;
    int frameCount = 8;
    std::string savePath = "Assets/Sprites";  ///< folder for frame_0.png, frame_1.png...
};

}  // namespace harvale
