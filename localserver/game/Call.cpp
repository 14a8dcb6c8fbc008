#include "localserver/game/Call.h"

#include <algorithm>

namespace localserver {

Json::List Call::Page(const Json::List& all) const {
    const int64_t size = int64_t(all.size());
    const int64_t limit = Has("limit") ? std::clamp<int64_t>(Integer("limit"), 0, 1000) : 100;
    const int64_t first = std::clamp<int64_t>((std::clamp<int64_t>(Integer("page"), 1, 1000000) - 1) * limit, 0, size);
    const int64_t last = std::min(first + limit, size);
    return Json::List(all.begin() + first, all.begin() + last);
}

HttpReply Success(const Json& data, std::string_view message) {
    Json envelope = {{"success", true}, {"statusCode", 200}, {"statusMessage", message}, {"isLoggedIn", true}};
    if (!data.IsNull()) envelope.Set("data", data);
    return {200, envelope.Write()};
}

HttpReply Refused(std::string_view message) {
    const Json envelope = {{"success", false}, {"statusCode", 422}, {"statusMessage", message}, {"isLoggedIn", true}};
    return {.body = envelope.Write(), .undoesChanges = true};
}

HttpReply Bare(const Json& body) {
    return {200, body.Write()};
}

HttpReply BareError(std::string_view code, int status) {
    return {.status = status, .body = Json{{"errors", Json::List{Json(code)}}}.Write(), .undoesChanges = true};
}

HttpReply SignedOut(bool isExchange) {
    if (isExchange) return BareError("authz.invalid_session", 401);
    const Json envelope = {{"success", false},
                           {"statusCode", 401},
                           {"statusMessage", "Your session has ended. Please sign in again."},
                           {"isLoggedIn", false}};
    return {401, envelope.Write()};
}

}  // namespace localserver
