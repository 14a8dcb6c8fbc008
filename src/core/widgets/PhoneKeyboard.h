#pragma once
/// The keyboard that phones draw over the game.

#include <typeinfo>

#include "engine/host/Services.h"
#include "engine/platform/Platform.h"

namespace harvale {

struct PhoneKeyboard {
    /// Only phones have one.
    static bool IsPossible() { return Services::Options().IsOnPhone(); }
    /// True if no keyboard will ever appear, as on a desktop that imitates a phone for development.
    static bool IsImitated() {
        const SoftKeyboard& keyboard = *Services::Platform().keyboard;
        return typeid(keyboard) == typeid(SoftKeyboard);
    }
    static bool IsVisible() { return Services::Platform().keyboard->IsVisible(); }
    /// How much of the screen it covers, in pixels.
    static float Height() { return Services::Platform().keyboard->Height(); }
};

}  // namespace harvale
