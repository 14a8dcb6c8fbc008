#pragma once
/// The small program that shows web pages over the game's window. pageview/main.cpp lists the messages between the two.

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

namespace harvale {

class PageProgram {
public:
    /// None when it cannot be started.
    static std::unique_ptr<PageProgram> Start(const std::string& program, uint64_t gameWindow);
    /// Closes the socket, which makes the program end.
    ~PageProgram();
    PageProgram(const PageProgram&) = delete;

    void Send(const std::string& word, const std::string& rest = "");

    struct Message {
        std::string word, rest;
    };
    /// The next message; none when there is none, or the program has ended.
    std::optional<Message> Receive();
    bool HasEnded() const { return hasEnded; }

private:
    explicit PageProgram(int line) : line(line) {}

    const int line;
    bool hasEnded = false;
};

}  // namespace harvale
