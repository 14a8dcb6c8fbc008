#include "notify_analytics/push/NotificationSetup.h"

#include "core/HV_Core.h"
#include "core/constants/StoredSettingsConst.h"
#include "engine/base/Log.h"
#include "engine/host/Services.h"
#include "engine/net/HttpClient.h"
#include "engine/net/Url.h"
#include "engine/platform/Platform.h"
#include "engine/storage/SettingsStore.h"
#include "engine/text/Encoding.h"
#include "engine/text/Numbers.h"
#include "notify_analytics/push/NotificationHandler.h"
#include "server/Deployment.h"
#include "server/HV_Requests.h"
#include "server/Session.h"

namespace harvale {
namespace {

constexpr bool requiresUserPrivacyConsent = false;

PushService& Push() {
    return *Services::Platform().push;
}

JsonValue AsObject(const TextPairs& tags) {
    JsonValue::Object object;
    for (const auto& [name, value] : tags) object.emplace_back(name, value);
    return object;
}

/// True for web pages only: push messages come from outside, and must not open files or other programs.
bool IsWebPage(const std::string& address) {
    const std::optional<Url> url = Url::Parse(address);
    return url && (url->scheme == "http" || url->scheme == "https");
}

}  // namespace

void NotificationSetup::Start() {
    Push().RequireConsent(requiresUserPrivacyConsent);
    Push().Start(Deployment::Current().pushAppId);
    Push().onTapped.Add(OnNotificationOpened);
    Push().onShown.Add([](const PushNotice& notice) { Log::Plain("Notice: {}", notice.text); });
    Push().onPermissionChanged.Add([](bool isAllowed) { Log::Plain("Notices are allowed: {}", isAllowed); });
    Push().onSubscriptionChanged.Add(
        [](const PushSubscription& now) { Log::Plain("Push subscription {}, on: {}", now.id, now.isOptedIn); });
    if (Push().Subscription().isOptedIn) GetTags();
}

void NotificationSetup::GetTags() {
    for (const auto& [name, value] : Push().Tags()) {
        if (name == PRICE_ALERTS) priceAlert = ParseInteger(value).value_or(priceAlert);
    }
    InitAlerts();
}

void NotificationSetup::InitAlerts() {
    if (priceAlert == -1) SwitchPriceAlerts(true);
}

void NotificationSetup::SwitchPriceAlerts(bool isOn) {
    priceAlert = isOn ? 1 : 0;
    SendTag(PRICE_ALERTS, isOn ? "1" : "0");
}

// --- What the server knows of this device ----------------------------------------------------------------------------

void NotificationSetup::SendTag(const std::string& tagName, const std::string& tagValue) {
    Run(UpdateOsDevice("", {{tagName, tagValue}}));
}

void NotificationSetup::SetExternalUserId(const std::string& externalUserId) {
    Run(UpdateOsDevice(externalUserId, {}));
}

Task<Maybe<Response>> NotificationSetup::UpdateOsDevice(std::string externalUserId, TextPairs tags) {
    const std::string subscription = Push().Subscription().id;
    if (subscription.empty() || (externalUserId.empty() && tags.empty())) co_return Maybe<Response>();
    const JsonValue data = externalUserId.empty() ? JsonValue::Object{{"tags", AsObject(tags)}}
                                                  : JsonValue::Object{{"external_user_id", externalUserId}};
    const Response reply = co_await HV_Requests::instance()->UpdateOsDevice(subscription, data);
    Log::Plain("Push device: {}", reply.statusMessage);
    co_return reply;
}

void NotificationSetup::SetEmail(const std::string& emailId) {
    Push().AddEmail(emailId);
}

void NotificationSetup::Remove_Email_UserId() {
    Push().LogOut();
}

void NotificationSetup::WriteTagAtService(const std::string& tagName, const std::string& tagValue) {
    const Deployment& deployment = Deployment::Current();
    const std::string player = Services::Settings().GetText(HVAucthenticatorConst::UID_KEY);
    if (deployment.pushCredential.empty() || deployment.pushSite.empty() || player.empty()) return;
    HttpRequest request{.verb = HttpVerb::Put, .contentType = "application/json"};
    request.url =
        fmt::format("{}api/v1/apps/{}/users/{}", deployment.pushSite, deployment.pushAppId, PercentEncode(player));
    request.headers = {{"Authorization", "Basic " + deployment.pushCredential}};
    request.body = JsonValue(JsonValue::Object{{"tags", AsObject({{tagName, tagValue}})}}).ToJson();
    Services::Http().Send(std::move(request),
                          [](const HttpReply& reply) { Log::Plain("Push service: {}", reply.status); });
}

// --- Taps ------------------------------------------------------------------------------------------------------------

void NotificationSetup::OnNotificationOpened(const PushNotice& notice) {
    const JsonValue& data = notice.data;
    if (data["access"].Text() != "public" && SessionToken().empty()) return;
    const std::string action = data["action"].Text(), url = data["url"].Text();
    if (!IsWebPage(url)) return;
    if (action == "external") HV_Core::OpenLink(url);
    if (action != "webview") return;
    notificationData = Maybe<NotificationData>(NotificationData{url, data["title"].Text()});
    if (NotificationHandler::exists()) NotificationHandler::instance()->OpenWaitingPage();
}

}  // namespace harvale
