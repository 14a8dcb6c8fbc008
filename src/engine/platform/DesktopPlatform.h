#pragma once
/// The outside world of a desktop. Mails open in the system's mail program, and shared texts go to the clipboard.
/// Services that a desktop doesn't have do nothing.

#include "engine/platform/Platform.h"

struct SDL_Window;

namespace harvale {

/// Create it after SDL's window, which the clipboard needs.
struct DesktopPlatform final : Platform {
    /// Shows pages inside the game over `window`.
    explicit DesktopPlatform(const std::string& dataFolder, SDL_Window* window = nullptr);
};

}  // namespace harvale
