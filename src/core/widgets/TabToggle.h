#pragma once
/// Tells apart whether the toggle on its object was switched on or off, for calls that the scene file binds:
///
///     "TabToggle": {"onToggleSwitchedOn": [{"target": "Wallet", "call": "ShowDeposits"}]}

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
