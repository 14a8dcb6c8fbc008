#include "core/widgets/ToggleSwitch.h"

#include "engine/base/Clock.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(ToggleSwitch, Component, (Switching, SetDefault, SetLoading), isOn, toggleHandle,
                                      onIcon, offIcon, loadingImg, toggleButton, speed, rotateSpeed, loading)

void ToggleSwitch::OnCreate() {
    handleTransform = toggleHandle->rect();
    offPosX = handleTransform->AnchoredPosition();
    onPosX = {std::abs(offPosX.x), offPosX.y};
    SetLoading(loading);
}

void ToggleSwitch::SetDefault(bool val) {
    isOn = val;
    Fade(*onIcon, isOn ? 1 : 0);
    Fade(*offIcon, isOn ? 0 : 1);
    // Null until the switch is first shown; `OnEnable` then places the handle.
    if (handleTransform) handleTransform->SetAnchoredPosition(isOn ? onPosX : offPosX);
}

void ToggleSwitch::SetLoading(bool isLoading) {
    loading = isLoading;
    if (toggleButton) toggleButton->SetInteractable(!loading);
    if (loadingImg) loadingImg->object().SetActive(loading);
}

void ToggleSwitch::OnFrame() {
    if (switching) Switch();
    if (loading && loadingImg) loadingImg->transform().Rotate({0, 0, rotateSpeed * Clock::Get().FrameSeconds()});
}

float ToggleSwitch::Advance() const {
    return *t += speed * Clock::Get().FrameSeconds();
}

void ToggleSwitch::Switch() {
    Fade(isOn ? *offIcon : *onIcon, Clamp01(Advance()));
    Fade(isOn ? *onIcon : *offIcon, 1 - Clamp01(Advance()));
    const float done = Advance();
    handleTransform->SetAnchoredPosition(glm::mix(isOn ? onPosX : offPosX, isOn ? offPosX : onPosX, Clamp01(done)));
    if (done <= 1) return;
    switching = false;
    t = 0;
    SetDefault(!isOn);  // completes the fades of the pictures, which may be a step short
    OnToggleUpdate();
}

void ToggleSwitch::Fade(GameObject& icon, float alpha) {
    icon.GetComponent<CanvasGroup>()->alpha = alpha;
}

}  // namespace harvale
