#include "analytics/Components.h"

#include "analytics/AnalyticsConst.h"
#include "analytics/AnalyticsManager.h"
#include "analytics/AttributionManager.h"
#include "analytics/DynamicLinkCatcher.h"
#include "analytics/MobileAnalyticsService.h"
#include "core/ports/Analytics.h"
#include "core/ports/Links.h"
#include "session/SessionEvents.h"

namespace harvale {
namespace {

Ref<MobileAnalyticsService> Mobile() {
    return MobileAnalyticsService::instance();
}

void AnswerPorts() {
    analyticsPort.logEvent = [](const std::string& event, const std::string& parameter, double number) {
        Mobile()->LogEvent(event, parameter, number);
    };
    analyticsPort.gameStarted = AnalyticsManager::GameStarted;
    analyticsPort.registered = [](const std::string& email, const std::string& userId, const std::string& referrer) {
        AnalyticsManager::RegistrationEvent(email, userId, referrer);
        Mobile()->LogPlayerEvent(AnalyticsConst::SIGN_UP_SUCCESS);
    };
    linksPort.hasReceivedLink = [] { return Mobile()->isDynamicLinkReceived(); };
    linksPort.isGoingFishing = [] { return Mobile()->isTournament() || Mobile()->isFishing(); };
}

void ReportTransaction(const CompletedAction& action) {
    const std::optional<EconomyTransaction> transaction = EconomyTransaction::Of(action);
    if (transaction) AnalyticsManager::LogTransactionEvent(*transaction);
}

}  // namespace

void RegisterAnalyticsComponents() {
    RegisterComponents<MobileAnalyticsService>();
}

void ConnectAnalytics() {
    GameObject::Create("MobileAnalytics")->AddComponent<MobileAnalyticsService>();
    DynamicLinkCatcher::Start();
    AttributionManager::Start();
    AnswerPorts();
    onPlayerAction->Add(ReportTransaction);
    onSignIn->Add(
        [](const std::string& email, const std::string& userId) { AttributionManager::AddUserId(userId, email); });
}

}  // namespace harvale
