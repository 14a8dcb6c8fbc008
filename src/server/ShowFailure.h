#pragma once

#include "server/Response.h"

namespace harvale {

/// Shows the player why a request has failed. Does nothing in a scene without popups.
void ShowFailure(const Response& reply);
/// The same with a title, such as "Spin Wheel::". Shows nothing when the reply has no message.
void ShowFailure(const std::string& about, const Response& reply);
/// Shows `otherwise` when the reply has no message, and nothing when its session has ended meanwhile.
void ShowFailure(const Response& reply, const std::string& otherwise);

}  // namespace harvale
