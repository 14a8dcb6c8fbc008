#pragma once
/// What the sign-in scene tells features above it. Each plugs itself in when it starts; until then nothing happens.

#include <functional>
#include <string>

#include "engine/base/ProcessValue.h"

namespace harvale {

struct AppUpdateData;
struct HV_Auth;

struct SignInPorts {
    /// Whether this version of the game may still be used.
    std::function<void(const AppUpdateData&)> checkForAppUpdate = [](const AppUpdateData&) {};
    /// A player has signed in: push and attribution link their own records to the user id. The e-mail may be unknown
    /// ("").
    std::function<void(const std::string& email, const std::string& userId)> linkUser = [](const std::string&,
                                                                                           const std::string&) {};
    /// A new account was made; `referrer` is "NA" without one.
    std::function<void(const std::string& email, const std::string& userId, const std::string& referrer)> registered =
        [](const std::string&, const std::string&, const std::string&) {};
};

inline ProcessValue<SignInPorts> signInPorts;

}  // namespace harvale
