#include "hud/PanelButton.h"

#include "core/PanelRegistry.h"
#include "core/PlatformMaintenancePanel.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(PanelButton, Component, (Open), panel, feature)

bool MayUseFeature(const std::string& featureId) {
    if (LoadGameData::instance()->IsFeatureEnabledForCurrentPlatform(featureId)) return true;
    if (PlatformMaintenancePanel::exists()) PlatformMaintenancePanel::instance()->Open();
    return false;
}

void PanelButton::OnStart() {
    const Ref<Button> button = object().GetComponentInChildren<Button>(true);
    if (button) button->onClick.Add([this] { Open(); });
    if (!PanelRegistry::CanOpen(panel)) object().SetActive(false);
}

void PanelButton::Open() {
    if (!feature.empty() && !MayUseFeature(feature)) return;
    if (!PanelRegistry::OpenByCode(panel)) PanelRegistry::Open(panel);
}

}  // namespace harvale
