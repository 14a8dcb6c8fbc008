#pragma once
/// What a handler gets and what it gives back: one request of a player with its values, and the reply.

#include <optional>
#include <string>
#include <string_view>

#include "localserver/game/Player.h"
#include "localserver/web/HttpServer.h"

namespace localserver {

struct Call {
    World& world;
    const HttpRequest& request;
    /// Values from the path, the query and the body (a form or a JSON object) under their names.
    Json values;
    /// Set where the endpoint's row asks for a signed-in player.
    std::optional<Player> player;

    Player& Me() { return *player; }  // NOLINT(bugprone-unchecked-optional-access)
    /// "" or 0 when the request lacks the value.
    std::string Text(std::string_view name) const { return values[name].Scalar(); }
    int64_t Integer(std::string_view name) const { return values[name].Integer(); }
    double Number(std::string_view name) const { return values[name].Number(); }
    bool Has(std::string_view name) const { return values.Has(name); }
    /// The record list cut to the "page" (from 1) and "limit" that the request asks for.
    Json::List Page(const Json::List& all) const;
};

/// The game's envelope with `success` true.
HttpReply Success(const Json& data = Json(), std::string_view message = "Success");
/// The envelope with `success` false and a text for the player. The player stays signed in.
HttpReply Refused(std::string_view message);
/// The exchange's endpoints answer without the envelope.
HttpReply Bare(const Json& body);
/// The exchange's way to refuse: HTTP 422 and a code such as "account.withdraw.insufficient_balance". The game shows a
/// code that it doesn't know as it stands: there a text serves better.
HttpReply BareError(std::string_view code, int status = 422);
/// HTTP 401: the session is unknown or has ended.
HttpReply SignedOut(bool isExchange);

}  // namespace localserver
