#pragma once
/// Runs calls from the scene file when the toggle on its object is switched: some for on, others for off.
///
///     "TabToggle": {"onToggleSwitchedOn": [{"target": "Card", "call": "StartFront"}]}

#include "engine/ui/Toggle.h"

namespace harvale {

class TabToggle : public Component {
    HARVALE_COMPONENT(TabToggle)
protected:
    void OnCreate() override;

private:
    Ref<Toggle> toggle;
    std::vector<BoundCall> onToggleSwitchedOn, onToggleSwitchedOff;
};

}  // namespace harvale
