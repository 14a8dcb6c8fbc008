#pragma once
/// Events at the beginning and the end of a session, for features that store something about the player.

#include <string>

#include "engine/base/Event.h"
#include "engine/base/ProcessValue.h"

namespace harvale {

/// A player has signed in, or was still signed in when the game started. The e-mail may be unknown ("").
inline ProcessValue<Event<const std::string& /*email*/, const std::string& /*userId*/>> onSignIn;

/// The player signs out: listeners must forget his data. The stored settings are deleted only afterwards.
inline ProcessValue<Event<>> onSignOut;

/// The player's farm was created or changed.
inline ProcessValue<Event<>> onFarmSet;

/// True when the server has ended the last session, and the sign-in page must still tell the player.
inline ProcessValue<bool> hasSessionExpired{false};

/// The player has asked to sign out: if a request then finds the session ended, he needs no explanation.
inline ProcessValue<bool> isSignOutAsked{false};

}  // namespace harvale
