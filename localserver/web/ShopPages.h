#pragma once
/// The pages of the exchange and the store. The game opens them, and the player really buys and sells there. Money is
/// free on one's own machine.

#include <string_view>

#include "localserver/game/World.h"
#include "localserver/web/HttpServer.h"

namespace localserver {

bool IsShopPage(std::string_view path);

/// Shows offers and trades for the player whose session the request carries. Without a session, shows the sign-in page.
HttpReply AnswerShopPage(World& world, const HttpRequest& request, const Json& values);

}  // namespace localserver
