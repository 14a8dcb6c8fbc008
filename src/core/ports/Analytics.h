#pragma once
/// Events that other folders report to analytics.

#include <string>

#include "core/ports/Port.h"

namespace harvale {

struct AnalyticsPort {
    /// Reports an event with one number.
    Port<void(const std::string& event, const std::string& parameter, double number)> logEvent{"logEvent"};
    /// Call it whenever the farm opens, once the funds are known: starts the analytics service, and reports each new
    /// sign-in once. A restored session is no new sign-in.
    Port<void()> gameStarted{"gameStarted"};
    /// Reports a new account. `referrer` is "NA" if nobody has invited the player.
    Port<void(const std::string& email, const std::string& userId, const std::string& referrer)> registered{
        "registered"};
};

inline AnalyticsPort analyticsPort;

}  // namespace harvale
