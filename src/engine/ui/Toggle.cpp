#include "engine/ui/Toggle.h"

#include "engine/base/Clock.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(Toggle, Control, (Set), calls, group, sound, onLook, isOn, mark, offMark, knob)
HARVALE_DEFINE_COMPONENT(ToggleGroup, Component, mayBeAllOff)

namespace {

constexpr float slideSeconds = 0.12F;

}  // namespace

void Toggle::OnCreate() {
    Control::OnCreate();
    KeepOwn(mark);
    KeepOwn(offMark);
    KeepOwn(knob);
    if (group) group->Join(*this);
}

void Toggle::OnEnable() {
    Control::OnEnable();
    slid = isOn ? 1 : 0;
    PlaceKnob();
    ShowValue();
}

void Toggle::SetGroup(Ref<ToggleGroup> next) {
    if (group == next) return;
    if (group) group->Leave(*this);
    group = next;
    if (group) group->Join(*this);
}

void Toggle::Set(bool on) {
    if (isOn != on) Change(on, true);
}

void Toggle::SetWithoutEvent(bool on) {
    if (isOn != on) Change(on, false);
}

void Toggle::Change(bool on, bool withEvents) {
    isOn = on;
    if (group && on) group->TurnOff(this, withEvents);
    if (IsActiveAndEnabled()) ShowValue();
    if (!withEvents) return;
    InvokeAll(calls);
    onChanged.Raise(on);
    if (on) onChosen.Raise();
}

void Toggle::OnTap(const PointerEvent&) {
    if (!CanBeUsed()) return;
    PlaySound(sound);
    const bool mustStayOn = isOn && group && !group->mayBeAllOff;
    mustStayOn ? onChosen.Raise() : Set(!isOn);
}

void Toggle::ShowValue() {
    if (mark) mark->SetActive(isOn);
    if (offMark) offMark->SetActive(!isOn);
    ShowState();
}

void Toggle::OnFrame() {
    Control::OnFrame();
    const float wanted = isOn ? 1 : 0;
    if (slid == wanted) return;
    slid = MoveTowards(slid, wanted, Clock::Get().UnscaledFrameSeconds() / slideSeconds);
    PlaceKnob();
}

void Toggle::OnStateChanged() {
    const Ref<Image> image = knob ? knob->object().GetComponent<Image>() : nullptr;
    if (image) image->state = state() == State::Disabled ? "disabled" : "";
}

/// Moves the knob's pivot along with it, so that the knob ends flush at either end.
void Toggle::PlaceKnob() {
    if (!knob) return;
    const Vec2 at(SmoothStep01(slid), 0.5F);
    knob->SetAnchors(at, at);
    knob->SetPivot(at);
    knob->SetAnchoredPosition(Vec2(0));
}

// --- Groups ----------------------------------------------------------------------------------------------------------

void ToggleGroup::Join(Toggle& toggle) {
    std::erase_if(toggles, [](const Ref<Toggle>& other) { return !other; });
    toggles.push_back(toggle);
    if (toggle.isOn) TurnOff(&toggle, true);
}

void ToggleGroup::Leave(const Toggle& toggle) {
    std::erase_if(toggles, [&](const Ref<Toggle>& other) { return other == &toggle; });
}

/// Loops over a copy: a handler may add or remove toggles.
void ToggleGroup::TurnOff(const Toggle* butThis, bool withEvents) {
    const std::vector<Ref<Toggle>> now = toggles;
    for (const Ref<Toggle>& toggle : now) {
        if (toggle && toggle != butThis && toggle->isOn) toggle->Change(false, withEvents);
    }
}

Ref<Toggle> ToggleGroup::Chosen() const {
    for (const Ref<Toggle>& toggle : toggles) {
        if (toggle && toggle->isOn && toggle->IsActiveAndEnabled()) return toggle;
    }
    return {};
}

}  // namespace harvale
