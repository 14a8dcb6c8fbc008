#pragma once
/// The texts and reactions that all requests to the game's server share when they fail.

#include <string>

#include "engine/net/HttpMessage.h"
#include "server/Response.h"

namespace harvale {

/// Message for the player about a failed request; "" during maintenance, when a screen of its own covers the game.
std::string FailureText(const HttpReply& reply);

/// Whether the request got through. If not: fills the response, logs it, shows the maintenance screen (503) and ends
/// the session (401) when it is still the one whose token the request carried.
bool isResponseOk(Response& response, const HttpReply& reply, const std::string& url,
                  const std::string& tokenOfRequest);

}  // namespace harvale
