#include "farm/thirdperson/CameraViewChangeController.h"

#include "farm/camera/CamMovement.h"
#include "farm/scene/GameManager.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(CameraViewChangeController, Component, cameraTPP)

/// Switches to the camera behind the farmer, or back to the one above the farm, which goes on from where it was.
void CameraViewChangeController::EnableTppMode(bool isTPPView) {
    GameManager::instance()->isCameraTPPView = isTPPView;
    CamMovement::instance()->object().SetActive(!isTPPView);
    cameraTPP->SetActive(isTPPView);
}

}  // namespace harvale
