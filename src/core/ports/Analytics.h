#pragma once
/// What the folders below analytics report to it.

#include <string>

#include "core/ports/Port.h"

namespace harvale {

struct AnalyticsPort {
    /// An event with one number.
    Port<void(const std::string& event, const std::string& parameter, double number)> logEvent{"logEvent"};
    /// The player has entered the farm, and the funds are known: time for a first login, a new player, the device and
    /// the start of the game.
    Port<void()> gameStarted{"gameStarted"};
    /// A new account was made; `referrer` is "NA" without one.
    Port<void(const std::string& email, const std::string& userId, const std::string& referrer)> registered{
        "registered"};
};

inline AnalyticsPort analyticsPort;

}  // namespace harvale
