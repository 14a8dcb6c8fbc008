#include "session/MaintenanceChecker.h"

#include "server/records/LaunchData.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(MaintenanceChecker, Component, maintenanceScreen)

bool MaintenanceChecker::IsMaintenanceEnabled() {
    const Maybe<MaintenanceConfig>& config =
        LoadGameData::instance()->GetLaunchData()->settings.maintenanceLaunchConfig;
    if (!config) return false;
    SetMaintenancePanel(config->enabled == 1);
    return config->enabled == 1;
}

void MaintenanceChecker::SetMaintenancePanel(bool isShown) {
    maintenanceScreen->SetActive(isShown);
}

}  // namespace harvale
