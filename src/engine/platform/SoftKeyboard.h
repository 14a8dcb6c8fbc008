#pragma once
/// The keyboard that a phone draws over the game. This default never shows one.

namespace harvale {

class SoftKeyboard {
public:
    virtual ~SoftKeyboard() = default;
    virtual bool IsVisible() const { return false; }
    /// Height of the keyboard, in pixels from the screen's lower edge.
    virtual float Height() const { return 0; }
};

}  // namespace harvale
