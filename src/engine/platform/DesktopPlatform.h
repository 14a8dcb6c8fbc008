#pragma once
/// The outside world of a desktop. What it cannot do is done in the nearest honest way: pages and mails open in the
/// system's own programs, shared texts go to the clipboard. Where there is nothing near, nothing happens.

#include "engine/platform/Platform.h"

namespace harvale {

/// Needs SDL's window for the clipboard.
struct DesktopPlatform final : Platform {
    explicit DesktopPlatform(const std::string& dataFolder);
};

}  // namespace harvale
