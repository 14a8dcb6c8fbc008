#include "notify_analytics/push/NotificationHandler.h"

#include "core/WebView.h"
#include "farm/scene/FarmSetup.h"
#include "lobby/visits/CoPlayerFarmSetup.h"
#include "notify_analytics/push/NotificationSetup.h"

namespace harvale {

namespace {

/// The own one or the visited one.
bool IsFarmThere() {
    return (FarmSetup::exists() && FarmSetup::instance()->isFarmCropsLoaded) ||
           (CoPlayerFarmSetup::exists() && CoPlayerFarmSetup::instance()->isSetupDone);
}

}  // namespace

HARVALE_DEFINE_COMPONENT(NotificationHandler, Component)

/// Right after signing in the scene is only passed on the way to the loading page.
Routine NotificationHandler::PerformNotificationTask() {
    if (!*NotificationSetup::notificationData) co_return;
    co_await Until(IsFarmThere);
    const NotificationData page = *std::exchange(*NotificationSetup::notificationData, {});
    WebView::instance()->OpenWebView(page.urlTitle, page.url);
}

}  // namespace harvale
