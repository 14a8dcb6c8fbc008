#pragma once
/// The player's session with the server, as this device knows it.

#include <string>

#include "engine/net/HttpMessage.h"

namespace harvale {

/// "" when nobody is signed in, and when what is stored cannot be a token.
std::string SessionToken();

/// Signs the player out, because the server has ended the session that a request carried. Several requests may learn of
/// it, and late ones when the player has signed in anew: only the first one of the present session counts.
void playerTokenExpired(const std::string& tokenOfRequest);

/// What requests say of the device before there is a session.
TextPairs DeviceHeaders(const std::string& platform = "app");

}  // namespace harvale
