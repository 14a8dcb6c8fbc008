#pragma once
/// The store's question for a rating, inside the game. This game comes from no store, so it cannot be asked for.

#include <functional>
#include <string>

namespace harvale {

class ReviewPrompt {
public:
    virtual ~ReviewPrompt() = default;
    /// Both answer on the main thread, at once or later.
    virtual void Request(std::function<void(bool isReady)> answer) { answer(false); }
    /// After a request that was answered with true. `problem` is the name of an error, or "".
    virtual void Launch(std::function<void(const std::string& problem)> answer) { answer("NoStore"); }
};

}  // namespace harvale
