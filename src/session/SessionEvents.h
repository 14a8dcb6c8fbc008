#pragma once
/// Where sessions begin and end, for whoever keeps something of the player.

#include <string>

#include "engine/base/Event.h"
#include "engine/base/ProcessValue.h"

namespace harvale {

/// A player has signed in, or was still signed in when the game started. The e-mail may be unknown ("").
inline ProcessValue<Event<const std::string& /*email*/, const std::string& /*userId*/>> onSignIn;

/// The player signs out: forget what belongs to this player. The stored settings still stand.
inline ProcessValue<Event<>> onSignOut;

/// The player's farm may have another name.
inline ProcessValue<Event<>> onFarmSet;

/// The server has ended the last session, and the player doesn't know yet why the sign-in page is back.
inline ProcessValue<bool> hasSessionExpired{false};

/// He wants to leave. When another request finds the session ended before the server has answered him, he knows why.
inline ProcessValue<bool> isSignOutAsked{false};

}  // namespace harvale
