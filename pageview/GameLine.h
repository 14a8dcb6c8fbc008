#pragma once
/// The line to the game, a socket on which each packet is one message: a word, a blank and whatever belongs to it.

#include <functional>
#include <string>

namespace pageview {

class GameLine {
public:
    explicit GameLine(int socket) : socket_(socket) {}
    GameLine(const GameLine&) = delete;

    void Send(const std::string& word, const std::string& rest = "") const;
    /// Calls for each message as long as GTK's main loop runs, which ends with the line.
    void Listen(std::function<void(const std::string& word, const std::string& rest)> onMessage);

private:
    bool Read() const;

    const int socket_;
    std::function<void(const std::string& word, const std::string& rest)> onMessage_;
};

}  // namespace pageview
