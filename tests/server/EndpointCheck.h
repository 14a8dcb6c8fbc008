/*
 * ExpectRequest compares a received request with its row: first verb, path and body, then the
 * headers that tell who sent it, then the content type. A mismatch is reported without ending the
 * test, so one run shows all differences.
 */
#pragma once
/// Checks that the server received the request that an `EndpointRow` describes.

#include <gtest/gtest.h>

#include "EndpointRow.h"
#include "localserver/web/HttpServer.h"

namespace harvale {

// A star stands for a long stretch of any text. The body must be over 300 characters longer than
// the pattern, so an empty or cut-off value there does not pass.
inline bool MatchesBody(std::string_view body, std::string_view wanted) {
    const size_t star = wanted.find('*');
    if (star == std::string_view::npos) return body == wanted;
    return body.size() > wanted.size() + 300 && body.starts_with(wanted.substr(0, star)) &&
           body.ends_with(wanted.substr(star + 1));
}

inline void ExpectSender(const localserver::HttpRequest& request, Sender sender, const std::string& token) {
    const bool isPlayer = sender == Sender::Player || sender == Sender::PlayerAndDevice;
    const bool isDevice = sender == Sender::Device || sender == Sender::PlayerAndDevice;
    EXPECT_EQ(request.Header("Authorization"), isPlayer ? "Bearer " + token : "");
    EXPECT_EQ(request.Header("device-id"), isDevice ? "device 1" : "");
    // A device alone calls itself "app", and a player with a device "ios".
    EXPECT_EQ(request.Header("platform"), sender == Sender::Device ? "app" : isDevice ? "ios" : "");
}

inline void ExpectContentType(const localserver::HttpRequest& request) {
    const bool isJson = request.body.starts_with('{') || request.body.starts_with('[');
    const bool hasBody = request.verb != "GET" && request.verb != "DELETE";
    // A POST with an empty body still counts as a form.
    EXPECT_EQ(request.Header("Content-Type"), !hasBody ? ""
                                              : isJson ? "application/json"
                                                       : "application/x-www-form-urlencoded");
}

inline void ExpectRequest(const localserver::HttpRequest& request, const EndpointRow& row, const std::string& token) {
    EXPECT_EQ(request.verb + " " + request.PathAndQuery(), row.request);
    EXPECT_TRUE(MatchesBody(request.body, row.body)) << request.body;
    ExpectSender(request, row.sender, token);
    ExpectContentType(request);
}

}  // namespace harvale
