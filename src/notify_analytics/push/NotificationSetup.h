#pragma once
/// Push messages, which reach the phone while the game is closed. Tells the server which device belongs to which
/// player, and which messages he wants:
///
///     NotificationSetup::SendTag(NotificationSetup::PRICE_ALERTS, "0");
///
/// A device without a subscription sends nothing.

#include <string>

#include "engine/base/ProcessValue.h"
#include "engine/net/HttpMessage.h"
#include "server/Maybe.h"
#include "server/Response.h"

namespace harvale {

template <class T>
class Task;
struct PushNotice;

/// The page that a tapped push message opens.
struct NotificationData {
    std::string url, urlTitle;
};

class NotificationSetup {
public:
    static constexpr const char* PRICE_ALERTS = "priceAlerts";

    /// Call once, before the first scene.
    static void Start();

    /// 1 when price alerts are on, 0 when off, -1 while the device doesn't know.
    static inline ProcessValue<int> priceAlert{-1};
    static void SwitchPriceAlerts(bool isOn);
    /// Switches price alerts on if the device doesn't know the player's choice.
    static void InitAlerts();
    static void SendTag(const std::string& tagName, const std::string& tagValue);
    static void DeleteTag(const std::string& tagName) { SendTag(tagName, ""); }
    static void SetExternalUserId(const std::string& externalUserId);
    static void SetEmail(const std::string& emailId);
    /// Detaches the device's subscription from the player. Call when he signs out.
    static void Remove_Email_UserId();

    /// Writes a tag of the player at the push service itself, for installations that have its credential.
    static void WriteTagAtService(const std::string& tagName, const std::string& tagValue);

    /// The page of a tapped push message, until the farm has opened it.
    static inline ProcessValue<Maybe<NotificationData>> notificationData;

private:
    static void GetTags();
    /// Sends the player's id if there is one, or else the tags. None when there was nothing to send, or no
    /// subscription.
    static Task<Maybe<Response>> UpdateOsDevice(std::string externalUserId, TextPairs tags);
    static void OnNotificationOpened(const PushNotice& notice);
};

}  // namespace harvale
