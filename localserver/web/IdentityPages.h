#pragma once
/// Pages on which players prove who they are, and the two small services that tell from which country somebody plays.

#include "localserver/game/World.h"
#include "localserver/web/HttpServer.h"

namespace localserver {

bool IsIdentityPage(std::string_view path);
HttpReply AnswerIdentityPage(World& world, const HttpRequest& request, const Json& values);

}  // namespace localserver
