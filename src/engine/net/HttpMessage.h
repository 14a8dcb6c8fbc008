#pragma once
/// Requests to a web server, and its replies.

#include <string>
#include <utility>
#include <vector>

namespace harvale {

/// Names with their values, in order.
using TextPairs = std::vector<std::pair<std::string, std::string>>;

enum class HttpVerb { Get, Post, Put, Patch, Delete };

struct HttpRequest {
    HttpVerb verb = HttpVerb::Get;
    std::string url;
    TextPairs headers;
    std::string body;           ///< sent with POST, PUT and PATCH only
    std::string contentType;    ///< "" sends no such header, unless `headers` has one
    double timeoutSeconds = 0;  ///< for the whole request, redirects included; 0 = none

    /// Makes the body a form with these fields, URL-encoded and in their order. Without fields the form is empty.
    void SetForm(const TextPairs& fields);
};

enum class HttpOutcome {
    Success,           ///< a status below 400
    HttpError,         ///< the server answered with a status of 400 or above
    TransportFailure,  ///< no whole answer: no connection, unknown name, refused certificate, time-out, cut off
};

struct HttpReply {
    HttpOutcome outcome = HttpOutcome::TransportFailure;
    int status = 0;     ///< 0 after a transport failure
    std::string error;  ///< a text for the log; "" after a success
    std::string body;
    TextPairs headers;

    bool IsSuccess() const { return outcome == HttpOutcome::Success; }
    /// A header's value whatever the case of its name, "" when absent.
    const std::string& Header(const std::string& name) const;
};

}  // namespace harvale
