#pragma once
/// Asks the player's device for portrait or landscape. A desktop's window keeps the size that the player gave it.

namespace harvale {

enum class HeldScreen { Portrait, Landscape, Automatic };

class ScreenRotation {
public:
    virtual ~ScreenRotation() = default;
    virtual void Turn(HeldScreen next) { current = next; }
    /// The rotation that the game has asked for last.
    HeldScreen Current() const { return current; }

private:
    HeldScreen current = HeldScreen::Automatic;
};

}  // namespace harvale
