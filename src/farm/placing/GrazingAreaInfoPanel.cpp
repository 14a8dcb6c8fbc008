#include "farm/placing/GrazingAreaInfoPanel.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(GrazingAreaInfoPanel, Panel,
                                      (EnableGrazingAreaInfoPanel, DisableGrazingAreaInfoPanel))

}  // namespace harvale
