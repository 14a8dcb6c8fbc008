#include "engine/ui/Slider.h"

#include "engine/ui/Canvas.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(Slider, Control, calls, wholeNumbers, bar, knob, filling, value, minimum, maximum)

void Slider::OnEnable() {
    Control::OnEnable();
    ShowValue();
}

float Slider::Allowed(float wanted) const {
    if (wholeNumbers) wanted = std::round(wanted);
    // Doesn't use std::clamp, which allows no maximum below the minimum.
    return std::max(minimum, std::min(wanted, maximum));
}

void Slider::Set(float wanted) {
    const float before = value;
    SetWithoutEvent(wanted);
    if (value == before) return;
    InvokeAll(calls);
    onChanged.Raise(value);
}

void Slider::SetWithoutEvent(float wanted) {
    value = Allowed(wanted);
    ShowValue();
}

void Slider::SetRange(float newMinimum, float newMaximum) {
    minimum = newMinimum;
    maximum = newMaximum;
    Set(value);
}

void Slider::OnPointerDown(const PointerEvent& event) {
    Control::OnPointerDown(event);
    FollowPointer(event);
}

void Slider::OnDrag(const PointerEvent& event) {
    FollowPointer(event);
}

void Slider::FollowPointer(const PointerEvent& event) {
    if (!CanBeUsed() || !bar || bar->Width() <= 0) return;
    const std::optional<Vec2> point = Canvas::PointOn(*bar, event.position);
    if (point) Set(Lerp(minimum, maximum, point->x / bar->Width()));
}

void Slider::ShowValue() {
    const float part = maximum > minimum ? (value - minimum) / (maximum - minimum) : 0;
    if (filling) filling->SetFillAmount(part);
    if (!knob) return;
    knob->SetAnchors({part, 0.5F}, {part, 0.5F});
    knob->SetAnchoredPosition({0, knob->AnchoredPosition().y});
}

void Slider::OnStateChanged() {
    const std::string_view look = state() == State::Disabled ? "disabled" : "";
    if (filling) filling->state = look;
    if (const Ref<Image> image = knob ? knob->object().GetComponent<Image>() : nullptr) image->state = look;
}

}  // namespace harvale
