#pragma once
/// Asks the player's device for portrait or landscape. A desktop's window keeps the size that the player gave it.

namespace harvale {

enum class ScreenOrientation { Portrait, Landscape, Automatic };

class ScreenRotation {
public:
    virtual ~ScreenRotation() = default;
    virtual void Turn(ScreenOrientation next) { current = next; }
    /// The rotation that the game has asked for last.
    ScreenOrientation Current() const { return current; }

private:
    ScreenOrientation current = ScreenOrientation::Automatic;
};

}  // namespace harvale
