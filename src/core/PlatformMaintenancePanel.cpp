#include "core/PlatformMaintenancePanel.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(PlatformMaintenancePanel, Component, (Open, Close), holder, okayButton,
                                      panelHeaderText, platformMaintenancePanelAnimator)

void PlatformMaintenancePanel::OnStart() {
    okayButton->onClick.RemoveAll();
    okayButton->onClick.Add([this] { Close(); });
}

void PlatformMaintenancePanel::UpdatePopupHeaderWithFeatureName(const std::string& featureName) {
    panelHeaderText->SetText(featureName + " is paused");
}

void PlatformMaintenancePanel::Open() {
    platformMaintenancePanelAnimator->Show(holder);
}

void PlatformMaintenancePanel::Close() {
    platformMaintenancePanelAnimator->Hide(holder);
}

}  // namespace harvale
