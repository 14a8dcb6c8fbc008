#include "notify_analytics/push/NotificationHandler.h"

#include "core/WebView.h"
#include "farm/scene/FarmSetup.h"
#include "lobby/visits/CoPlayerFarmSetup.h"
#include "notify_analytics/push/NotificationSetup.h"

namespace harvale {

namespace {

/// True when the own or the visited farm is loaded.
bool IsFarmThere() {
    return (FarmSetup::exists() && FarmSetup::instance()->isFarmCropsLoaded) ||
           (CoPlayerFarmSetup::exists() && CoPlayerFarmSetup::instance()->isSetupDone);
}

}  // namespace

HARVALE_DEFINE_COMPONENT(NotificationHandler, Component)

/// Opens the page once a farm is loaded, and not before: a farm scene without game data is left at once.
Routine NotificationHandler::PerformNotificationTask() {
    if (!*NotificationSetup::notificationData) co_return;
    co_await Until(IsFarmThere);
    const NotificationData page = *std::exchange(*NotificationSetup::notificationData, {});
    WebView::instance()->OpenWebView(page.urlTitle, page.url);
}

}  // namespace harvale
