#pragma once
/// Pages of the player's profile that other features open.

#include "core/ports/Port.h"

namespace harvale {

struct ProfilePort {
    /// Opens the account page, where the player verifies his identity.
    Port<void()> openAccount{"openAccount"};
    /// Opens the page on which the player switches two-factor sign-in on.
    Port<void()> openTwoFactorSetup{"openTwoFactorSetup"};
};

inline ProfilePort profilePort;

}  // namespace harvale
