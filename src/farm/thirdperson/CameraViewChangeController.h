#pragma once
/// Changes between the view from above and the one behind the farmer, whom the player then walks himself.
///
/// Read `GameManager::isCameraTPPView` for the present view.

#include "engine/scene/Singletons.h"

namespace harvale {

class CameraViewChangeController : public SingletonMono<CameraViewChangeController> {
    HARVALE_COMPONENT(CameraViewChangeController)
public:
    void EnableTppMode(bool isTPPView);

private:
    Needed<GameObject> cameraTPP;
};

}  // namespace harvale
