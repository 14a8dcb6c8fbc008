#include "core/widgets/FormRepos.h"

#include "core/widgets/PhoneKeyboard.h"
#include "engine/input/Input.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Screen.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(FormRepos, Component, targetFormPanels)

namespace {

/// After this time, the keyboard is fully shown and can be measured.
constexpr double secondsUntilUp = 0.4;
constexpr int steps = 10;

}  // namespace

void FormRepos::Initialize() {
    originalHeights.clear();
    for (const Ref<RectTransform>& panel : targetFormPanels) {
        originalHeights.push_back(panel ? panel->AnchoredPosition().y : 0);
    }
}

void FormRepos::OnFrame() {
    if (PhoneKeyboard::IsPossible()) CheckForKeyboardInput();
}

bool FormRepos::IsKeyboardUp() const {
    if (!PhoneKeyboard::IsImitated()) return PhoneKeyboard::IsVisible();
    return keyboardVisible ? !Input::Get().IsKeyPressed("Right Alt") : Input::Get().IsKeyPressed("Space");
}

void FormRepos::CheckForKeyboardInput() {
    if (IsKeyboardUp() == keyboardVisible) return;
    keyboardVisible = !keyboardVisible;
    RequestMoveForm();
}

void FormRepos::RequestMoveForm() {
    RestartRoutine(moving, MoveForm());
}

float FormRepos::GetAndroidKeyboardSize() {
    return PhoneKeyboard::Height();
}

Routine FormRepos::MoveForm() {
    co_await RealSeconds(secondsUntilUp);
    if (PhoneKeyboard::IsPossible()) keyboardHeight = GetAndroidKeyboardSize();
    if (keyboardHeight == 0) keyboardHeight = Screen::Size().y / 2;
    for (int step = 1; step <= steps; ++step) {
        for (size_t i = 0; i < targetFormPanels.size(); ++i) {
            if (!targetFormPanels[i]) continue;
            const float target = originalHeights[i] + (keyboardVisible ? keyboardHeight : 0);
            const float height = targetFormPanels[i]->AnchoredPosition().y;
            targetFormPanels[i]->SetAnchoredPosition({0, Lerp(height, target, float(step) / steps)});
        }
        co_await EndOfFrame();
    }
}

}  // namespace harvale
