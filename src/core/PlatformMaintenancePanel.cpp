#include "core/PlatformMaintenancePanel.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(PlatformMaintenancePanel, Panel, okayButton, panelHeaderText)

void PlatformMaintenancePanel::OnStart() {
    okayButton->onClick.Add([this] { Close(); });
}

void PlatformMaintenancePanel::UpdatePopupHeaderWithFeatureName(const std::string& featureName) {
    panelHeaderText->SetText(featureName + " is paused");
}

}  // namespace harvale
