#pragma once
/// What the game asks of the reminders for the player, which know the age of his account.

#include "core/ports/Port.h"

namespace harvale {

struct NudgesPort {
    /// True while the account is only a few days old. False in the first 5 s on a farm, and while the server allows no
    /// action popups.
    Port<bool()> isNewPlayer{"isNewPlayer"};
};

inline NudgesPort nudgesPort;

}  // namespace harvale
