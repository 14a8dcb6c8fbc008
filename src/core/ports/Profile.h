#pragma once
/// Pages of the player's profile that others lead to.

#include "core/ports/Port.h"

namespace harvale {

struct ProfilePort {
    /// The account, where an identity is verified.
    Port<void()> openAccount{"openAccount"};
    /// Where two-factor sign-in is switched on.
    Port<void()> openTwoFactorSetup{"openTwoFactorSetup"};
};

inline ProfilePort profilePort;

}  // namespace harvale
