#pragma once
/// Asks the player to rate the game in its store. This default never can, as the game comes from no store.

#include <functional>
#include <string>

namespace harvale {

class ReviewPrompt {
public:
    virtual ~ReviewPrompt() = default;
    /// `Request` and `Launch` call `answer` on the main thread, at once or later.
    virtual void Request(std::function<void(bool isReady)> answer) { answer(false); }
    /// Shows the question; call it once `Request` has answered true. `problem` is the name of an error, or "".
    virtual void Launch(std::function<void(const std::string& problem)> answer) { answer("NoStore"); }
};

}  // namespace harvale
