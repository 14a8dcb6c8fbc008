#pragma once
/// The result of a server operation. Operations never throw.
///
///     const auto reply = co_await HV_Requests::instance()->GetFarm();
///     if (!reply.success) co_return ShowFailure(reply);
///     if (reply.result) nameText->SetText(reply.result->name);

#include <cstdint>
#include <string>

#include "engine/json/Fields.h"
#include "server/Maybe.h"

namespace harvale {

struct Response {
    bool success = false;
    std::string statusMessage;  ///< message for the player; may be empty, as during maintenance
    bool isLoggedIn = true;     ///< false when the session that sent the request has ended
    int64_t statusCode = 0;     ///< the HTTP status of an HTTP error, else the server's own code
    /// False when neither a readable reply nor a 4xx came: the server may have carried out the request, if `isSent`.
    bool isAnswered = true;
    bool isRefused = false;  ///< the server has replied that it refuses the request
    bool isSent = true;      ///< false when `Orders` has held the request back

    HARVALE_RECORD(Response, success, statusMessage, isLoggedIn, statusCode)

    bool MayBeDone() const { return success || (isSent && !isAnswered); }
    /// True when the server has refused for good: a retry changes nothing.
    bool IsFinal() const { return isAnswered && statusCode == 422; }

    static Response Success(std::string text = "") { return {true, std::move(text)}; }
    static Response Failure(std::string text = notReachable) { return {false, std::move(text)}; }
    static Response Unanswered(std::string text) { return {.statusMessage = std::move(text), .isAnswered = false}; }
    static Response NotSent(std::string text) {
        return {.statusMessage = std::move(text), .isAnswered = false, .isSent = false};
    }

    /// The message for replies that can't be read, and for refusals without a reason.
    static constexpr const char* notReachable = "Server not reachable. Please try again.";
};

/// A response with data. Even a success may have none, when the server had none to give.
template <class T>
struct ResponseOf : Response {
    Maybe<T> result;
};

}  // namespace harvale
