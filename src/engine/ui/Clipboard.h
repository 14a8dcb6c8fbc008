#pragma once
/// The text that the player copied, here or in another program. The window connects it with the system's.

#include <functional>
#include <string>

namespace harvale {

struct Clipboard {
    std::function<std::string()> read;
    std::function<void(const std::string&)> write;

    static std::string Read();
    static void Write(const std::string& text);
    /// Without one, texts stay inside the game.
    static void Connect(Clipboard system);
};

}  // namespace harvale
