#pragma once
/// The end of a session, for whoever keeps something of the player.

#include "engine/base/Event.h"
#include "engine/base/ProcessValue.h"

namespace harvale {

/// The player signs out: forget what belongs to this player. The stored settings still stand.
inline ProcessValue<Event<>> onSignOut;

}  // namespace harvale
