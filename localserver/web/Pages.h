#pragma once
/// What the server shows beside the game's endpoints: pictures, plain web pages and its public key.

#include <optional>

#include "localserver/game/Player.h"
#include "localserver/web/HttpServer.h"

namespace localserver {

/// A page in the game's colours. `content` is HTML.
HttpReply WebPage(const std::string& name, const std::string& content);

/// The player whose session the request carries: in `values`, as the enciphered "profile", or in the Authorization
/// header. 0 without one.
Player PlayerOfPage(World& world, const HttpRequest& request, const Json& values);

/// Answers requests for pictures and other files, public pages and the public key. None for endpoints, for pages
/// that belong to a player, and for all verbs but GET.
std::optional<HttpReply> AnswerPage(World& world, const HttpRequest& request);

}  // namespace localserver
