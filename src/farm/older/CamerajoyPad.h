#pragma once
/// While the player holds this pad, drags turn the free camera round its pivot. Two presses within a second tilt it.

#include "engine/scene/GameObject.h"
#include "engine/ui/Pointer.h"

namespace harvale {

class CamerajoyPad : public PointerTarget {
    HARVALE_COMPONENT(CamerajoyPad)
public:
    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;

private:
    int clickCount = 0;
    CallId reset;
};

}  // namespace harvale
