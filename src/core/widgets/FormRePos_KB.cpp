#include "core/widgets/FormRePos_KB.h"

#include "core/widgets/PhoneKeyboard.h"
#include "engine/ui/Canvas.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(FormRePos_KB, Component, inputFields, offsetHeight)

namespace {

float ScreenHeightOf(const InputField& field) {
    const Ref<Canvas> canvas = field.object().GetComponentInParent<Canvas>();
    return canvas->WorldToScreen(field.transform().Position()).y;
}

}  // namespace

void FormRePos_KB::OnStart() {
    formOriginalPos = rect().AnchoredPosition();
}

float FormRePos_KB::GetAndroidKeyboardSize() {
    return PhoneKeyboard::Height();
}

void FormRePos_KB::OnFrame() {
    if (!PhoneKeyboard::IsPossible() || PhoneKeyboard::IsVisible() == isKeyboardOn) return;
    isKeyboardOn = !isKeyboardOn;
    StartRoutine(isKeyboardOn ? RiseAboveKeyboard() : MoveTo(formOriginalPos));
}

Routine FormRePos_KB::RiseAboveKeyboard() {
    co_await Seconds(0.2);  // gives the keyboard time to come up, so that it can be measured
    const float covered = GetAndroidKeyboardSize();
    if (covered == 0) {
        isKeyboardOn = false;
        co_await NextFrame();
    }
    const Ref<InputField> field = FocusedField();
    if (!field) co_return;
    isKeyboardOn = true;
    const float gap = ScreenHeightOf(*field) - field->rect().Height() - covered - offsetHeight;
    StartRoutine(MoveTo(formOriginalPos + Vec2(0, std::max(0.0F, -gap))));
}

/// Moves the form by half of the remaining distance in each of ten frames. If two moves overlap, both do so.
Routine FormRePos_KB::MoveTo(Vec2 destination) {
    for (int step = 0; step < 10; ++step) {
        rect().SetAnchoredPosition(glm::mix(rect().AnchoredPosition(), destination, 0.5F));
        co_await EndOfFrame();
    }
}

Ref<InputField> FormRePos_KB::FocusedField() const {
    for (const Ref<InputField>& field : inputFields) {
        if (field && field->IsFocused()) return field;
    }
    return {};
}

}  // namespace harvale
