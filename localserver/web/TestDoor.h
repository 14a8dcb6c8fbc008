#pragma once
/// Lets tests in other processes control the server over HTTP, below "_test/".

#include "localserver/web/HttpServer.h"

namespace localserver {

class LocalServer;

bool IsForTestDoor(const HttpRequest& request);
HttpReply AnswerTestDoor(LocalServer& server, const HttpRequest& request);

}  // namespace localserver
