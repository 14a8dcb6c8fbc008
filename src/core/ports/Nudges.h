#pragma once
/// What the game asks of the reminders, which know how long somebody has been playing.

#include "core/ports/Port.h"

namespace harvale {

struct NudgesPort {
    /// The account is only a few days old.
    Port<bool()> isNewPlayer{"isNewPlayer"};
};

inline NudgesPort nudgesPort;

}  // namespace harvale
