#include "notify_analytics/Components.h"

#include "core/ports/Features.h"
#include "core/ports/Notices.h"
#include "core/ports/Nudges.h"
#include "engine/scene/SceneFile.h"
#include "notify_analytics/nudges/InAppComManager.h"
#include "notify_analytics/nudges/InAppComsHandler.h"
#include "notify_analytics/prompts/AppUpdatePanel.h"
#include "notify_analytics/prompts/CustomNotificationPanel.h"
#include "notify_analytics/push/NotificationHandler.h"
#include "notify_analytics/push/NotificationSetup.h"
#include "session/SessionEvents.h"
#include "session/signin/HV_Authenticator.h"

namespace harvale {
namespace {

void ConnectPush() {
    NotificationSetup::Start();
    onSignIn->Add([](const std::string&, const std::string& userId) { NotificationSetup::SetExternalUserId(userId); });
    onSignOut->Add(NotificationSetup::Remove_Email_UserId);
    noticesPort.arePriceAlertsOn = [] {
        NotificationSetup::InitAlerts();
        return NotificationSetup::priceAlert == 1;
    };
    noticesPort.switchPriceAlerts = NotificationSetup::SwitchPriceAlerts;
}

/// Creates the update panel when it is first needed: the sign-in scene has no panels of features.
void TellOnSignInPage(const AppUpdateData& data) {
    if (!AppUpdatePanel::exists()) {
        SceneFile::Make("notify_analytics/prompts/AppUpdate", HV_Authenticator::instance()->object());
    }
    AppUpdatePanel::instance()->CheckForAppUpdate(data);
}

}  // namespace

void RegisterNoticesComponents() {
    RegisterComponents<AppUpdatePanel, CustomNotificationPanel, InAppComManager, InAppComsHandler,
                       NotificationHandler>();
}

void ConnectNotices() {
    ConnectPush();
    appUpdatePort.checkForAppUpdate = TellOnSignInPage;
    nudgesPort.isNewPlayer = InAppComsHandler::IsNewPlayer;
    GameObject::Create("NudgeQueue")->AddComponent<InAppComManager>();
}

}  // namespace harvale
