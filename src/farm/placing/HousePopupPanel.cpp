#include "farm/placing/HousePopupPanel.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(HousePopupPanel, Panel, (EnableHousePopupPanel, DisableHousePopupPanel))

RegisteredPanel HousePopupPanel::Registration() {
    RegisteredPanel entry = Panel::Registration();
    entry.hidesDisplay = false;
    return entry;
}

}  // namespace harvale
