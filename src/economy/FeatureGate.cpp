#include "economy/FeatureGate.h"

#include "core/PlatformMaintenancePanel.h"
#include "session/LoadGameData.h"

namespace harvale {

bool IsFeatureOpen(const std::string& featureId) {
    if (LoadGameData::instance()->IsFeatureEnabledForCurrentPlatform(featureId)) return true;
    if (PlatformMaintenancePanel::exists()) PlatformMaintenancePanel::instance()->Open();
    return false;
}

}  // namespace harvale
