#pragma once
/// The endpoint table: which function answers which verb and path. To add an endpoint, write its row in Endpoints.cpp,
/// name its function in Handlers.h, and write the function into the file of its family.

#include <span>

#include "localserver/game/Call.h"

namespace localserver {

enum class Access {
    Open,    ///< answers everybody
    Player,  ///< needs the bearer token of a session
    Trader   ///< needs a session, too, but refuses in the exchange's form
};

struct Endpoint {
    const char* verb;
    /// Words in braces stand for a value of the path. What follows a "?" must be in the request's query.
    const char* path;
    Access access;
    HttpReply (*answer)(Call& call);
};

std::span<const Endpoint> Endpoints();

/// The first row that fits the request, or null.
const Endpoint* FindEndpoint(const HttpRequest& request);

/// Runs the row's function with the request's player and values. 404 when no row fits.
HttpReply RunEndpoint(World& world, const HttpRequest& request, Json values);

}  // namespace localserver
