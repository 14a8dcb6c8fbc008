#pragma once
/// Stands before the pages that belong to a player. In the game's own view it goes on by itself, with the session that
/// the game has left there; elsewhere the player signs in.

#include "localserver/web/HttpServer.h"

namespace localserver {

HttpReply SignInPage();

}  // namespace localserver
