#pragma once
/// For makers of pictures: turns a model about its upright axis and writes what a camera sees at each step into files.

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
    std::string savePath = "Assets/Sprites";  ///< the folder of frame_0.png and its fellows
};

}  // namespace harvale
