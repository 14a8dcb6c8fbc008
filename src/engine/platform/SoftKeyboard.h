#pragma once
/// The keyboard that a phone draws over the game. This one never shows.

namespace harvale {

class SoftKeyboard {
public:
    virtual ~SoftKeyboard() = default;
    virtual bool IsVisible() const { return false; }
    /// How much of the screen it covers, in pixels from the lower edge.
    virtual float Height() const { return 0; }
};

}  // namespace harvale
