#pragma once
/// What every server operation ends with; nothing is ever thrown at its caller.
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
    std::string statusMessage;  ///< for the player; empty while the maintenance screen covers the game
    bool isLoggedIn = true;     ///< false when the session that asked has ended
    int64_t statusCode = 0;     ///< the HTTP status of an HTTP error, else the server's own code
    /// False when no answer came that could be read: the server may have done all the same what it was asked.
    bool isAnswered = true;
    bool isRefused = false;  ///< the server has said no in its own words
    bool isSent = true;      ///< false when the game has held it back

    HARVALE_RECORD(Response, success, statusMessage, isLoggedIn, statusCode)

    bool MayBeDone() const { return success || (isSent && !isAnswered); }
    /// The server has understood and said no for good: sending it again changes nothing.
    bool IsFinal() const { return isAnswered && statusCode == 422; }

    static Response Success(std::string text = "") { return {true, std::move(text)}; }
    static Response Failure(std::string text = notReachable) { return {false, std::move(text)}; }
    static Response Unanswered(std::string text) { return {.statusMessage = std::move(text), .isAnswered = false}; }
    static Response NotSent(std::string text) {
        return {.statusMessage = std::move(text), .isAnswered = false, .isSent = false};
    }

    /// For replies that cannot be read, and wherever the server gave no reason.
    static constexpr const char* notReachable = "Server not reachable. Please try again.";
};

/// A response that also brings data. A success may lack them, when the server had none to give.
template <class T>
struct ResponseOf : Response {
    Maybe<T> result;
};

}  // namespace harvale
