#pragma once
/// A button that opens a panel by the name of its class. In a scene without that panel, the button is hidden:
///
///     {"name": "HowToPlayBtn", "use": "controls/IconRow", "PanelButton": {"panel": "HowToPlayUi"}}
///
/// Put the component on the button, or on an object around it that is hidden together with the button.

#include <string>

#include "engine/scene/Component.h"

namespace harvale {

/// True if the server has the feature switched on for this platform. If not, shows a message and returns false.
bool MayUseFeature(const std::string& featureId);

class PanelButton : public Component {
    HARVALE_COMPONENT(PanelButton)
public:
    void Open();

protected:
    void OnStart() override;

private:
    std::string panel;    ///< the panel's class, or one of the codes in BillboardPanelCodeConst.h
    std::string feature;  ///< the feature's id when the server can pause it (FeatureIdConst.h)
};

}  // namespace harvale
