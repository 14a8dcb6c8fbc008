#pragma once

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/BoundCall.h"
#include "engine/ui/Control.h"

namespace harvale {

class Button : public Control {
    HARVALE_COMPONENT(Button)
public:
    /// Handlers added by code. `RemoveAll` leaves those that the scene file binds.
    Event<> onClick;
    std::vector<BoundCall> calls;  ///< bound by the scene file; called first
    std::string sound = "pop";

    /// Calls the handlers of a tap, even when the button is hidden or disabled.
    void Press();
    /// The button's label: the first text on it; none when there is none.
    Ref<Text> Caption() const { return object().GetComponentInChildren<Text>(true); }
    void SetCaption(const std::string& text);
    /// Ignores taps while busy. After 0.2 s a spinner replaces the label; the width stays.
    void SetBusy(bool busy);
    bool IsBusy() const { return busy; }

    void OnTap(const PointerEvent&) override;

protected:
    void OnEnable() override;

private:
    void ShowBusy();
    Ref<GameObject> spinner;  // made when it is first needed
    bool busy = false;
};

}  // namespace harvale
