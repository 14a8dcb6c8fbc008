#pragma once
/// What goes on for as long as a button is held, such as a throw that gathers strength. It stands beside the button:
///
///     "use": "controls/Button", "Hold": {"beginCalls": [{"target": "Hook", "call": "Aim"}],
///                                        "endCalls": [{"target": "Hook", "call": "Throw"}]}

#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/BoundCall.h"
#include "engine/ui/Pointer.h"

namespace harvale {

/// Each beginning is followed by one end: when the finger lifts, slides into scrolling a list, or the button is hidden
/// or locked meanwhile. A locked button begins nothing.
class Hold : public PointerTarget {
    HARVALE_COMPONENT(Hold)
public:
    std::vector<BoundCall> beginCalls, endCalls;  ///< bound by the scene file; called first
    Event<> onBegin, onEnd;

    bool IsHeld() const { return isHeld; }
    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override { End(); }

protected:
    void OnFrame() override;
    void OnDisable() override { End(); }

private:
    bool CanBeUsed() const;
    void End();

    bool isHeld = false;
};

}  // namespace harvale
