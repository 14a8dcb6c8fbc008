#include "server/ReplyCheck.h"

#include "core/ports/Session.h"
#include "engine/base/Log.h"
#include "server/Session.h"

namespace harvale {
namespace {

constexpr int unauthorisedStatusCode = 401;
constexpr int maintenanceStatusCode = 503;

void React(int status, const std::string& tokenOfRequest) {
    if (status == unauthorisedStatusCode) playerTokenExpired(tokenOfRequest);
    if (status == maintenanceStatusCode) sessionPort.showMaintenance();
}

}  // namespace

std::string FailureText(const HttpReply& reply) {
    if (reply.outcome == HttpOutcome::TransportFailure) {
        return "Can't connect. Please check your network connection.";
    }
    switch (reply.status) {
        case maintenanceStatusCode:
            return "";
        case 400:
            return "Server connection failed. Please try again.";
        case unauthorisedStatusCode:
            return "Your session is expired. Please login again.";
        case 404:
            return "Server connection not found. Please try again.";
    }
    if (reply.status < 500) return fmt::format("{} connection error found. Please try again.", reply.status);
    return reply.status < 600 ? Response::notReachable : "";
}

bool isResponseOk(Response& response, const HttpReply& reply, const std::string& url,
                  const std::string& tokenOfRequest) {
    if (reply.IsSuccess()) return true;
    response.success = false;
    response.statusMessage = FailureText(reply);
    response.statusCode = reply.status;
    response.isLoggedIn = reply.status != unauthorisedStatusCode;
    Log::Error("Api error: {}\n{}\n{}", response.statusMessage, url, reply.error);
    React(reply.status, tokenOfRequest);
    return false;
}

}  // namespace harvale
