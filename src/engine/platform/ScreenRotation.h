#pragma once
/// How the game asks the device to be held. A desktop's window stays as the player has sized it.

namespace harvale {

enum class HeldScreen { Portrait, Landscape, Automatic };

class ScreenRotation {
public:
    virtual ~ScreenRotation() = default;
    virtual void Turn(HeldScreen next) { current = next; }
    /// What was asked for last.
    HeldScreen Current() const { return current; }

private:
    HeldScreen current = HeldScreen::Automatic;
};

}  // namespace harvale
