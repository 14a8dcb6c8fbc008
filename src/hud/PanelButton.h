#pragma once
/// A button that opens a panel by the name of its class. While the scene has no such panel, the button does not show:
///
///     {"name": "HowToPlayBtn", "use": "controls/IconRow", "PanelButton": {"panel": "HowToPlayUi"}}
///
/// It may stand on the button or on an object around it that goes with the button.

#include <string>

#include "engine/scene/Component.h"

namespace harvale {

/// Whether the server has the feature switched on for this device. If not, a notice tells the player.
bool MayUseFeature(const std::string& featureId);

class PanelButton : public Component {
    HARVALE_COMPONENT(PanelButton)
public:
    void Open();

protected:
    void OnStart() override;

private:
    std::string panel;    ///< its class, or one of the codes in BillboardPanelCodeConst.h
    std::string feature;  ///< the feature's id when the server can pause it (FeatureIdConst.h)
};

}  // namespace harvale
