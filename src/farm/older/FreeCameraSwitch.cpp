#include "farm/older/FreeCameraSwitch.h"

#include "farm/camera/CamMovement.h"
#include "farm/scene/GameManager.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(FreeCameraSwitch, Component, (Switch), freeCamera)

void FreeCameraSwitch::OnFrame() {
    const bool isAbove = !GameManager::instance()->isCameraTPPView;
    CamMovement::instance()->object().SetActive(isAbove && !isOn);
    for (const Ref<GameObject>& part : freeCamera) part->SetActive(isAbove && isOn);
}

}  // namespace harvale
