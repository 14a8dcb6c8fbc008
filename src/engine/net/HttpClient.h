#pragma once
/// Sends requests to web servers and hands their replies to the main thread, which needn't wait for the network.

#include <chrono>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/net/HttpMessage.h"

namespace harvale {

/// Sends no request twice: some spend the player's money, so only the caller may decide to try again. Nothing is
/// cached, certificates are checked, and a redirect to another server gets no "Authorization" header.
///
/// DNS lookups, encryption and unpacking run on other threads. All calls belong to the main thread.
class HttpClient {
public:
    using ReplyHandler = std::function<void(const HttpReply&)>;

    /// `certificatesFile` (PEM) replaces the machine's list of trusted authorities.
    explicit HttpClient(std::string certificatesFile = {});
    /// Drops all requests, and the replies that `Poll` has not handed over: their handlers are never called.
    ~HttpClient();

    /// Sends at once. Every request gets exactly one reply, a failure included, inside a later `Poll`.
    void Send(HttpRequest request, ReplyHandler onReply);

    /// Calls the handlers of the replies that have arrived, in that order. The game calls it once a frame.
    void Poll();

    /// Waits at most `longest` for a reply, and returns whether one has arrived; `Poll` then hands it over. A reply
    /// that came since the last `Poll` or `WaitFor` counts, so none is missed between two calls.
    bool WaitFor(std::chrono::milliseconds longest);

    /// Counts the unanswered requests that were sent less than this time ago.
    int Unanswered(std::chrono::milliseconds youngerThan) const;

private:
    struct Exchange;
    class Worker;

    std::vector<std::unique_ptr<Exchange>> exchanges;  ///< all requests whose handlers were not called yet
    std::unique_ptr<Worker> worker;
};

}  // namespace harvale
