#pragma once
/// Push notices, which arrive also while the game is closed. This default has no subscription, so none ever comes.

#include <string>

#include "engine/base/Event.h"
#include "engine/json/JsonValue.h"
#include "engine/net/HttpMessage.h"

namespace harvale {

struct PushNotice {
    std::string text;
    JsonValue data;  ///< what the sender added; null for nothing
};

struct PushSubscription {
    std::string id;  ///< "" while there is no subscription
    bool isOptedIn = false;
};

class PushService {
public:
    virtual ~PushService() = default;
    /// Call it before `Start`.
    virtual void RequireConsent(bool isRequired) {}
    virtual void Start(const std::string& appId) {}
    virtual PushSubscription Subscription() const { return {}; }
    virtual TextPairs Tags() const { return {}; }
    virtual void AddEmail(const std::string& address) {}
    /// Separates the subscription from the player who was signed in.
    virtual void LogOut() {}

    Event<const PushNotice&> onShown;  ///< a notice has arrived while the game is open
    Event<const PushNotice&> onTapped;
    Event<bool> onPermissionChanged;
    Event<const PushSubscription&> onSubscriptionChanged;
};

}  // namespace harvale
