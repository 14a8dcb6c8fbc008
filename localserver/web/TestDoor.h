#pragma once
/// The calls for tests over HTTP, below "_test/", for testers that are no part of this program.

#include "localserver/web/HttpServer.h"

namespace localserver {

class LocalServer;

bool IsForTestDoor(const HttpRequest& request);
HttpReply AnswerTestDoor(LocalServer& server, const HttpRequest& request);

}  // namespace localserver
