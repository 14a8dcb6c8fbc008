#pragma once
/// Tells the player that the server has switched a feature off.

#include <string>

#include "core/PanelAnimator.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Controls.h"

namespace harvale {

class PlatformMaintenancePanel : public SingletonMono<PlatformMaintenancePanel> {
    HARVALE_COMPONENT(PlatformMaintenancePanel)
public:
    /// Whoever asks for a feature names it here, before the answer is known.
    void UpdatePopupHeaderWithFeatureName(const std::string& featureName);
    void Open();
    void Close();

protected:
    void OnStart() override;

private:
    Needed<GameObject> holder;
    Needed<Button> okayButton;
    Needed<Text> panelHeaderText;
    Needed<PanelAnimator> platformMaintenancePanelAnimator;
};

}  // namespace harvale
