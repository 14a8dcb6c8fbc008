#pragma once
/// Calls operations when a press on a button begins and when it ends, for instance for a throw that gathers strength
/// meanwhile. The component stands on the button's own object:
///
///     "use": "controls/Button", "Hold": {"beginCalls": [{"target": "Hook", "call": "Aim"}],
///                                        "endCalls": [{"target": "Hook", "call": "Throw"}]}

#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/BoundCall.h"
#include "engine/ui/Pointer.h"

namespace harvale {

/// Each begin is followed by exactly one end: when the finger lifts or starts to scroll a list, or when the button is
/// hidden or disabled meanwhile. A press on a disabled button begins nothing.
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
