#pragma once
/// The text that the player copied, in the game or in another program. `Program` connects it to the system's clipboard.

#include <functional>
#include <string>

namespace harvale {

struct Clipboard {
    std::function<std::string()> read;
    std::function<void(const std::string&)> write;

    static std::string Read();
    static void Write(const std::string& text);
    /// Connects the system's clipboard. Without one, copied texts stay inside the game.
    static void Connect(Clipboard system);
};

}  // namespace harvale
