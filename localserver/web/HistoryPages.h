#pragma once
/// Pages that list what a player has paid in and out, traded and won, and how his animals were.

#include "localserver/game/World.h"
#include "localserver/web/HttpServer.h"

namespace localserver {

bool IsHistoryPage(std::string_view path);

/// For the player whose session the page holds. Without one it shows a sign-in.
HttpReply AnswerHistoryPage(World& world, const HttpRequest& request, const Json& values);

}  // namespace localserver
