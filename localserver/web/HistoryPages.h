#pragma once
/// Pages that list what a player has paid in and out, traded and won, and how his animals were.

#include "localserver/game/World.h"
#include "localserver/web/HttpServer.h"

namespace localserver {

bool IsHistoryPage(std::string_view path);

/// Shows the history of the player whose session the request carries. Without a session, shows the sign-in page.
HttpReply AnswerHistoryPage(World& world, const HttpRequest& request, const Json& values);

}  // namespace localserver
