#include "core/widgets/PressedByKey.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/ProcessValue.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(PressedByKey, Component, key, waysBack)

namespace {

/// True in the whole frame, for all buttons that hear the key.
bool HasFoldedList() {
    static ProcessValue<int64_t> foldedInFrame(-1);
    for (const Ref<Dropdown>& dropdown : World::Get().FindAll<Dropdown>()) {
        if (!dropdown->IsExpanded()) continue;
        dropdown->Collapse();
        foldedInFrame = Clock::Get().FrameCount();
    }
    return foldedInFrame == Clock::Get().FrameCount();
}

}  // namespace

/// What lies behind a panel or popup is covered by its shade, so that at most one of several layers answers.
bool PressedByKey::CanBeTapped(const Ref<Button>& button) {
    return button && button->CanBeUsed() && Pointer::Reaches(button->object());
}

/// By now the key has ended the typing. Where nobody types, Enter belongs to what Tab has reached.
void PressedByKey::OnFrame() {
    const Ref<Control> focused = Control::Focused();
    const bool wasTyping = std::exchange(isTyping, focused && focused->GetComponent<InputField>());
    if (!Input::Get().IsKeyPressed(key) || wasTyping != (key == "Enter")) return;
    if (key == "Escape" && HasFoldedList()) return;
    const auto back = std::ranges::find_if(waysBack, CanBeTapped);
    const Ref<Button> button = back == waysBack.end() ? GetComponent<Button>() : *back;
    if (CanBeTapped(button)) button->OnTap({});
}

}  // namespace harvale
