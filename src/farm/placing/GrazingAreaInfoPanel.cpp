#include "farm/placing/GrazingAreaInfoPanel.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(GrazingAreaInfoPanel, Panel,
                                      (EnableGrazingAreaInfoPanel, DisableGrazingAreaInfoPanel))

RegisteredPanel GrazingAreaInfoPanel::Registration() {
    RegisteredPanel entry = Panel::Registration();
    entry.hidesDisplay = false;
    return entry;
}

}  // namespace harvale
