#pragma once
/// The player's session with the server, as this device knows it.

#include <string>

#include "engine/net/HttpMessage.h"

namespace harvale {

/// "" when nobody is signed in, and when what is stored cannot be a token.
std::string SessionToken();

/// Signs the player out when the server has ended the session of a request. Does nothing when that isn't the present
/// session any more: several requests may report its end, some after a new sign-in.
void playerTokenExpired(const std::string& tokenOfRequest);

/// Headers that tell the server which device this is.
TextPairs DeviceHeaders(const std::string& platform = "app");

}  // namespace harvale
