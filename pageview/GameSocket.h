#pragma once
/// The socket to the game. Each packet is one message: a word, a blank and what belongs to it, such as an address.

#include <functional>
#include <string>

namespace pageview {

class GameSocket {
public:
    explicit GameSocket(int socket) : socket_(socket) {}
    GameSocket(const GameSocket&) = delete;

    void Send(const std::string& word, const std::string& rest = "") const;
    /// Calls `onMessage` from GTK's main loop, and quits that loop when the socket closes.
    void Listen(std::function<void(const std::string& word, const std::string& rest)> onMessage);

private:
    bool Read() const;

    const int socket_;
    std::function<void(const std::string& word, const std::string& rest)> onMessage_;
};

}  // namespace pageview
