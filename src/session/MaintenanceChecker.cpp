#include "session/MaintenanceChecker.h"

#include "server/HV_Requests.h"
#include "server/records/LaunchData.h"
#include "session/LoadGameData.h"

namespace harvale {
namespace {

constexpr double secondsBetweenQuestions = 60;

}  // namespace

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
    StopRoutine(nextQuestion);
    if (isShown) nextQuestion = StartRoutine(AskLater());
}

bool MaintenanceChecker::IsShown() const {
    return maintenanceScreen->IsActive();
}

/// Asks again after a minute of real time, as the game may be paused.
Routine MaintenanceChecker::AskLater() {
    co_await RealSeconds(secondsBetweenQuestions);
    Run(AskAgain());
}

/// Asks whether maintenance is over. If maintenance had stopped the loading, returns to the sign-in scene to begin
/// anew.
Task<> MaintenanceChecker::AskAgain() {
    const auto reply = co_await HV_Requests::instance()->GetLaunchData();
    if (!HasObject()) co_return;
    const bool isOpen =
        reply.result && reply.result->settings.maintenanceLaunchConfig.value_or(MaintenanceConfig()).enabled != 1;
    SetMaintenancePanel(!isOpen);
    if (!isOpen || !LoadGameData::exists()) co_return;
    if (LoadGameData::instance()->isStoppedByMaintenance) LoadGameData::instance()->BactToLogin();
}

}  // namespace harvale
