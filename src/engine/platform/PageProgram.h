#pragma once
/// The small program that lays web pages over the game's window. pageview/main.cpp lists what the two tell each other.

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

namespace harvale {

class PageProgram {
public:
    /// None when it cannot be started.
    static std::unique_ptr<PageProgram> Start(const std::string& program, uint64_t gameWindow);
    /// It ends with the line.
    ~PageProgram();
    PageProgram(const PageProgram&) = delete;

    void Send(const std::string& word, const std::string& rest = "");

    struct Message {
        std::string word, rest;
    };
    /// None when there is no news, or no program any more.
    std::optional<Message> Receive();
    bool HasEnded() const { return hasEnded; }

private:
    explicit PageProgram(int line) : line(line) {}

    const int line;
    bool hasEnded = false;
};

}  // namespace harvale
