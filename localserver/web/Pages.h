#pragma once
/// What the server shows beside the game's endpoints: pictures, plain web pages and its public key.

#include <optional>

#include "localserver/game/Player.h"
#include "localserver/web/HttpServer.h"

namespace localserver {

/// A page in the game's colours. `content` is HTML.
HttpReply WebPage(const std::string& name, const std::string& content);

/// Whose session the page holds: the game puts it into the pages inside it, and into the address of the others. Nobody
/// (0) when it holds none. `values` are those of the request.
Player PlayerOfPage(World& world, const HttpRequest& request, const Json& values);

/// None when the path is none of these.
std::optional<HttpReply> AnswerPage(World& world, const HttpRequest& request);

}  // namespace localserver
