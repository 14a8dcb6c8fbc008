#include "core/widgets/PressedByKey.h"

#include "engine/input/Input.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(PressedByKey, Component, key)

/// What lies behind a panel or popup is covered by its shade, so that at most one of several layers answers.
bool PressedByKey::CanBeTapped() const {
    const Ref<Button> button = GetComponent<Button>();
    if (!button || !button->CanBeUsed()) return false;
    const std::array<Vec3, 4> corners = rect().WorldCorners();
    const Ref<GameObject> front = Pointer::FrontElementAt(Vec2(corners[0] + corners[2]) / 2.F);
    return front && (front == Ref<GameObject>(object()) || front->IsBelow(object()));
}

/// By now the key has ended the typing. Where nobody types, Enter belongs to what Tab has reached.
void PressedByKey::OnFrame() {
    const Ref<Control> focused = Control::Focused();
    const bool wasTyping = std::exchange(isTyping, focused && focused->GetComponent<InputField>());
    if (!Input::Get().IsKeyPressed(key) || wasTyping != (key == "Enter")) return;
    if (CanBeTapped()) GetComponent<Button>()->Press();
}

}  // namespace harvale
