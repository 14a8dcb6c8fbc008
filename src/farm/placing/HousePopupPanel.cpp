#include "farm/placing/HousePopupPanel.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(HousePopupPanel, Panel, (EnableHousePopupPanel, DisableHousePopupPanel))

}  // namespace harvale
