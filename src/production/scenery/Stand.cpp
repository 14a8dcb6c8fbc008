#include "production/scenery/Stand.h"

#include "core/HV_Core.h"
#include "core/ports/Tutorial.h"
#include "engine/input/Input.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(Stand, Component, touchDelta)

void Stand::OnPress() {
    clicking = IsTappable() && tutorialPort.mayTouch(object()) && !HV_Core::IsPointerOverUIObject();
    touchPosition = Input::Get().PointerPosition();
}

void Stand::OnHold() {
    if (glm::distance(Input::Get().PointerPosition(), touchPosition) > touchDelta) clicking = false;
}

void Stand::OnRelease() {
    if (std::exchange(clicking, false) && !HV_Core::IsPointerOverUIObject()) Open();
}

}  // namespace harvale
