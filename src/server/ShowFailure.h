#pragma once

#include "server/Response.h"

namespace harvale {

/// Tells the player why the server has not done what he asked for. He may have left the scene meanwhile, and where
/// nothing can show it, nothing is said.
void ShowFailure(const Response& reply);
/// The same below what it is about: "Spin Wheel::". Without a reason nothing is said, as for one who has signed out.
void ShowFailure(const std::string& about, const Response& reply);
/// Without a reason `otherwise` is said, but nothing to one who has signed out meanwhile, nor to the next player.
void ShowFailure(const Response& reply, const std::string& otherwise);

}  // namespace harvale
