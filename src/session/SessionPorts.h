#pragma once
/// What the session asks of features above it. Each plugs itself in when it starts; until then nothing happens.

#include <functional>
#include <string>

#include "engine/base/Event.h"
#include "engine/base/ProcessValue.h"
#include "session/FarmLists.h"

namespace harvale {

struct SessionPorts {
    /// The practice farm's own lists. While there are none, new players begin on their own farm.
    std::function<FarmLists()> practiceFarm;
    /// A link from outside brought the player here and waits to be followed.
    std::function<bool()> hasReceivedLink = [] { return false; };
    /// That link leads to a tournament or to the fishing game, which go before the farm.
    std::function<bool()> isGoingFishing = [] { return false; };
    /// The name for the notice that fishing is switched off.
    std::function<void(const std::string& featureName)> nameFishingFeature = [](const std::string&) {};

    /// An analytics event with one number.
    std::function<void(const std::string& event, const std::string& parameter, double number)> logEvent =
        [](const std::string&, const std::string&, double) {};
    std::function<void(double milliseconds)> gameEnded = [](double) {};

    /// The player signs out: forget what belongs to this player. The stored settings still stand.
    Event<> onSignOut;
};

inline ProcessValue<SessionPorts> sessionPorts;

}  // namespace harvale
