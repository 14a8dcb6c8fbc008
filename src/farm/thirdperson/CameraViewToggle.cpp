#include "farm/thirdperson/CameraViewToggle.h"

#include "core/widgets/PressedByKey.h"
#include "engine/base/Clock.h"
#include "engine/host/SceneFade.h"
#include "farm/thirdperson/CameraViewChangeController.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(CameraViewToggle, Component, (Switching), isOn, onIcon, offIcon, speed)

void CameraViewToggle::Switching() {
    switching = true;
}

void CameraViewToggle::OnFrame() {
    if (!switching) return;
    if (t == 1) return ChangeView();
    t = Clamp01(t + speed * Clock::Get().FrameSeconds());
    Show(isOn ? 1 - t : t);
    if (t == 1) SceneFade::BeforeCut();
}

void CameraViewToggle::ChangeView() {
    switching = false;
    t = 0;
    isOn = !isOn;
    CameraViewChangeController::instance()->EnableTppMode(isOn);
    GetComponent<PressedByKey>()->SetEnabled(isOn);  // Escape leaves this view, but never enters it
}

void CameraViewToggle::Show(float share) {
    onIcon->alpha = share;
    offIcon->alpha = 1 - share;
}

}  // namespace harvale
