#pragma once
/// Notices that a phone brings while the game is closed. The server learns which device belongs to which player, and
/// what he wants to hear of:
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

/// A page that the tap on a notice has asked for.
struct NotificationData {
    std::string url, urlTitle;
};

class NotificationSetup {
public:
    static constexpr const char* PRICE_ALERTS = "priceAlerts";

    /// Once, before the first scene.
    static void Start();

    /// 1 or 0; -1 while the device does not know.
    static inline ProcessValue<int> priceAlert{-1};
    static void SwitchPriceAlerts(bool isOn);
    /// Who has never chosen hears of prices.
    static void InitAlerts();
    static void SendTag(const std::string& tagName, const std::string& tagValue);
    static void DeleteTag(const std::string& tagName) { SendTag(tagName, ""); }
    static void SetExternalUserId(const std::string& externalUserId);
    static void SetEmail(const std::string& emailId);
    /// The subscription forgets its player.
    static void Remove_Email_UserId();

    /// Writes a tag of the player at the push service itself, for installations that have its credential.
    static void WriteTagAtService(const std::string& tagName, const std::string& tagValue);

    /// Waits for the farm, which opens it.
    static inline ProcessValue<Maybe<NotificationData>> notificationData;

private:
    static void GetTags();
    /// The player's id goes before tags. None when there was nothing to send.
    static Task<Maybe<Response>> UpdateOsDevice(std::string externalUserId, TextPairs tags);
    static void OnNotificationOpened(const PushNotice& notice);
};

}  // namespace harvale
