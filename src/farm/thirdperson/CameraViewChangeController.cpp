#include "farm/thirdperson/CameraViewChangeController.h"

#include "farm/camera/CamMovement.h"
#include "farm/scene/GameManager.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(CameraViewChangeController, Component, cameraTPP)

/// The camera above rests meanwhile, and goes on from where it was.
void CameraViewChangeController::EnableTppMode(bool isTPPView) {
    GameManager::instance()->isCameraTPPView = isTPPView;
    CamMovement::instance()->object().SetActive(!isTPPView);
    cameraTPP->SetActive(isTPPView);
}

}  // namespace harvale
