#pragma once
/// A minimal client for tests of the game server: HTTP requests and WebSocket streams.

#include <memory>
#include <string>
#include <string_view>

#include "localserver/LocalServer.h"

namespace localserver {

struct Answer {
    int status = 0;  ///< 0 when the connection broke off
    std::string body;
    Json json;  ///< null when the body is no JSON

    bool IsSuccess() const { return status == 200 && json["success"].Bool(); }
    const std::string& Text() const { return json["statusMessage"].Text(); }
    const Json& Data() const& { return json["data"]; }
    Json Data() && { return json["data"]; }
};

class Client {
public:
    explicit Client(const LocalServer& server, std::string token = "") : url_(server.Url()), token_(std::move(token)) {}

    Answer Get(const std::string& path) const { return Send("GET", path); }
    /// `body` is a form ("a=1&b=2") or JSON.
    Answer Post(const std::string& path, const std::string& body = "") const { return Send("POST", path, body); }
    Answer Send(const std::string& verb, const std::string& path, const std::string& body = "") const;

    std::string host = "127.0.0.1";  ///< the request's Host header
    std::string site;                ///< Sec-Fetch-Site, by which browsers tell who asks: "cross-site"...
    std::string origin;              ///< Origin, the same from older browsers: "http://farm.example"

private:
    std::string url_;
    std::string token_;
};

/// A connection that sends no request.
class SilentConnection {
public:
    explicit SilentConnection(const std::string& url);
    ~SilentConnection();
    /// Waits until the server closes the connection.
    void WaitForEnd();

private:
    struct Connection;
    std::unique_ptr<Connection> connection_;
};

/// One WebSocket stream that is read message by message.
class StreamReader {
public:
    /// Throws when the server refuses the stream.
    StreamReader(const LocalServer& server, const std::string& path);
    ~StreamReader();
    /// Waits for the next message.
    Json Next();

private:
    struct Connection;
    std::unique_ptr<Connection> connection_;
};

}  // namespace localserver
