#pragma once
/// The outside world of a desktop. What it cannot do is done in the nearest honest way: mails open in the system's own
/// program, shared texts go to the clipboard. Where there is nothing near, nothing happens.

#include "engine/platform/Platform.h"

struct SDL_Window;

namespace harvale {

/// Needs SDL's window for the clipboard.
struct DesktopPlatform final : Platform {
    /// Pages inside the game lie over `window`.
    explicit DesktopPlatform(const std::string& dataFolder, SDL_Window* window = nullptr);
};

}  // namespace harvale
