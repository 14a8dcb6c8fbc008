#pragma once
/// The player's input in the current frame: pointer, touches, wheel and keys. The window fills it, or a test.

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"

namespace harvale {

/// One finger. Positions are pixels from the lower left corner of the window.
struct Touch {
    enum class Phase { Began, Moved, Resting, Ended, Cancelled };
    int id = 0;
    Phase phase = Phase::Began;
    Vec2 position{0};
    Vec2 movement{0};  ///< since the last frame
};

class Input {
public:
    // --- What the game reads ---

    /// The mouse, or the first touch on a touch screen.
    Vec2 PointerPosition() const { return pointer; }
    bool IsPointerPressed() const { return wentDown[0]; }  ///< went down in this frame
    bool IsPointerHeld() const { return isDown[0]; }
    bool IsPointerReleased() const { return wentUp[0]; }
    bool IsSecondaryPressed() const { return wentDown[1]; }
    bool IsSecondaryHeld() const { return isDown[1]; }
    bool IsSecondaryReleased() const { return wentUp[1]; }
    /// Fingers on the screen, and those that have left it in this frame. Empty for a mouse.
    const std::vector<Touch>& Touches() const { return touches; }
    float Wheel() const { return wheel; }

    /// Keys by name: "Escape", "Enter", "Space", "Left", "A", "Back" (of a phone)...
    bool IsKeyPressed(std::string_view key) const;
    /// Like `IsKeyPressed`, but uses the press up: no later caller sees it.
    bool ConsumeKey(std::string_view key) { return std::erase(pressedKeys, key) > 0; }
    bool IsKeyHeld(std::string_view key) const;
    /// For `OnFixedStep`: pressed or released since the last fixed step. A frame may have several steps or none, so
    /// `IsKeyPressed` could report a press twice or never there.
    bool IsKeyPressedInStep(std::string_view key) const;
    bool IsKeyReleasedInStep(std::string_view key) const;

    /// A keyboard event, for the control that has the focus.
    struct KeyEvent {
        std::string key;   ///< "" for typed text
        std::string text;  ///< "" for other keys
        bool shift = false, control = false;
    };
    const std::vector<KeyEvent>& KeyEvents() const { return keyEvents; }

    // --- What the window or the test driver says, before a frame ---

    void MovePointer(Vec2 position);
    void PressButton(int button);  ///< 0 primary, 1 secondary
    void ReleaseButton(int button);
    void TurnWheel(float steps) { wheel += steps; }
    void TouchDown(int id, Vec2 position);
    void TouchMove(int id, Vec2 position);
    void TouchUp(int id, bool isCancelled = false);
    void PressKey(std::string key, bool shift = false, bool control = false);
    void ReleaseKey(std::string_view key);
    void TypeText(std::string text);
    /// Cancels button presses since the last frame.
    void ForgetPresses();
    /// Forgets what held for one frame only. The program's loop calls it after each frame.
    void EndFrame();

    /// Forgets the key presses and releases of one fixed step. Called after each step.
    void EndStep();

    static Input& Get();

private:
    Vec2 pointer{0};
    bool isDown[2] = {}, wentDown[2] = {}, wentUp[2] = {};
    float wheel = 0;
    std::vector<Touch> touches;
    std::vector<std::string> pressedKeys, heldKeys;
    std::vector<std::string> heldInLastStep, pressedSinceStep;
    std::vector<KeyEvent> keyEvents;
};

}  // namespace harvale
