#pragma once
/// The reply to requests for a player's page that carry no session. In the game's window it loads the wanted page by
/// itself, with the session that the game has left there; in other browsers the player signs in first.

#include "localserver/web/HttpServer.h"

namespace localserver {

HttpReply SignInPage();

}  // namespace localserver
