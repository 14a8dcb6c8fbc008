#pragma once
/// Sends requests to web servers and hands their replies to the main thread. The frame never waits for the network.

#include <chrono>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/net/HttpMessage.h"

namespace harvale {

/// Nothing is sent twice: some requests spend the player's money, so only the caller may decide to try again. Nothing
/// is cached, certificates are checked, and "Authorization" stays behind when a redirect leaves the server.
///
/// Name look-up, encryption and unpacking run on a thread of the client's own. All calls belong to the main thread.
class HttpClient {
public:
    using ReplyHandler = std::function<void(const HttpReply&)>;

    /// `certificatesFile` (PEM) replaces the machine's list of trusted authorities.
    explicit HttpClient(std::string certificatesFile = {});
    /// Drops what is under way; its handlers are never called.
    ~HttpClient();

    /// Sends at once. Every request gets exactly one reply, a failure included, inside a later `Poll`.
    void Send(HttpRequest request, ReplyHandler onReply);

    /// Hands over the replies that have arrived, in that order. Once a frame.
    void Poll();

    /// Waits until a reply arrives, at most that long, and tells whether one did. It stays to be polled. A reply that
    /// came since the last `Poll` or `WaitFor` counts, so none is missed between two calls.
    bool WaitFor(std::chrono::milliseconds longest);

    /// How many requests sent less than that long ago still wait for the server.
    int Unanswered(std::chrono::milliseconds youngerThan) const;

private:
    struct Exchange;
    class Worker;

    std::vector<std::unique_ptr<Exchange>> exchanges;  ///< every request whose reply was not handed over
    std::unique_ptr<Worker> worker;
};

}  // namespace harvale
