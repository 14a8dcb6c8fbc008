#pragma once
/// Opens panels and pages for buttons in scene files:
///
///     "Button": {"calls": [{"target": "HudInterface", "call": "OnInventoryClick"}]}

#include "engine/scene/Component.h"

namespace harvale {

class PanelController : public Component {
    HARVALE_COMPONENT(PanelController)
public:
    void OnInventoryClick();
    void OnGrindingClick();
    void OnExchangeClick();
};

}  // namespace harvale
