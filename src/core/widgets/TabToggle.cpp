#include "core/widgets/TabToggle.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(TabToggle, Component, onToggleSwitchedOn, onToggleSwitchedOff)

void TabToggle::OnCreate() {
    toggle = GetComponent<Toggle>();
    toggle->onChanged.Add([this](bool isOn) { InvokeAll(isOn ? onToggleSwitchedOn : onToggleSwitchedOff); });
}

}  // namespace harvale
