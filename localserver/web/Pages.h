#pragma once
/// What the server shows beside the game's endpoints: pictures, plain web pages and its public key.

#include <optional>

#include "localserver/game/World.h"
#include "localserver/web/HttpServer.h"

namespace localserver {

/// A page in the game's colours. `content` is HTML.
HttpReply WebPage(const std::string& name, const std::string& content);

/// None when the path is none of these.
std::optional<HttpReply> AnswerPage(World& world, const HttpRequest& request);

}  // namespace localserver
