#pragma once
/// Tells the player that the server has switched a feature off.

#include "core/Panel.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class PlatformMaintenancePanel : public SingletonMono<PlatformMaintenancePanel, Panel> {
    HARVALE_COMPONENT(PlatformMaintenancePanel)
public:
    /// Puts the feature's name into the header. Called before it is known whether the feature is paused.
    void UpdatePopupHeaderWithFeatureName(const std::string& featureName);

protected:
    void OnStart() override;

private:
    Needed<Button> okayButton;
    Needed<Text> panelHeaderText;
};

}  // namespace harvale
