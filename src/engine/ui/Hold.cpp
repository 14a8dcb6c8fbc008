#include "engine/ui/Hold.h"

#include "engine/ui/Control.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(Hold, Component, beginCalls, endCalls)

bool Hold::CanBeUsed() const {
    const Ref<Control> control = GetComponent<Control>();
    return !control || control->CanBeUsed();
}

void Hold::OnPointerDown(const PointerEvent&) {
    if (isHeld || !CanBeUsed()) return;
    isHeld = true;
    InvokeAll(beginCalls);
    onBegin.Raise();
}

void Hold::OnFrame() {
    if (isHeld && !CanBeUsed()) End();
}

void Hold::End() {
    if (!std::exchange(isHeld, false)) return;
    InvokeAll(endCalls);
    onEnd.Raise();
}

}  // namespace harvale
