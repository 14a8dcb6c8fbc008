#include "notify_analytics/Components.h"

#include "core/ports/Features.h"
#include "core/ports/Notices.h"
#include "notify_analytics/nudges/InAppComManager.h"
#include "notify_analytics/nudges/InAppComsHandler.h"
#include "notify_analytics/prompts/AppUpdatePanel.h"
#include "notify_analytics/push/NotificationHandler.h"
#include "notify_analytics/push/NotificationSetup.h"
#include "session/SessionEvents.h"

namespace harvale {
namespace {

void ConnectPush() {
    NotificationSetup::Start();
    onSignIn->Add([](const std::string&, const std::string& userId) { NotificationSetup::SetExternalUserId(userId); });
    onSignOut->Add(NotificationSetup::Remove_Email_UserId);
    noticesPort.arePriceAlertsOn = [] {
        if (NotificationSetup::priceAlert == -1) NotificationSetup::SwitchPriceAlerts(true);
        return NotificationSetup::priceAlert == 1;
    };
    noticesPort.switchPriceAlerts = NotificationSetup::SwitchPriceAlerts;
}

}  // namespace

void RegisterNoticesComponents() {
    RegisterComponents<AppUpdatePanel, InAppComManager, InAppComsHandler, NotificationHandler>();
}

void ConnectNotices() {
    ConnectPush();
    appUpdatePort.checkForAppUpdate = [](const AppUpdateData& data) {
        if (AppUpdatePanel::exists()) AppUpdatePanel::instance()->CheckForAppUpdate(data);
    };
    GameObject::Create("NudgeQueue")->AddComponent<InAppComManager>();
}

}  // namespace harvale
