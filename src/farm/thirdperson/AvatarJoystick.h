#pragma once
/// The controls for the view behind the farmer: a knob on a pad on phones, the arrow keys elsewhere. Any other finger,
/// or the mouse, looks about.

#include "engine/input/Input.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class AvatarJoystick : public SingletonMono<AvatarJoystick> {
    HARVALE_COMPONENT(AvatarJoystick)
public:
    Vec2 moveDirection{0};  ///< to the right and ahead, each from -1 to 1
    /// Movement of the finger or mouse that looks about, in pixels a frame. A finger that rests keeps its last value.
    Vec2 turnDirection{0};

protected:
    void OnFrame() override;

private:
    Touch MouseAsTouch();
    Vec2 MouseMovement();
    void ReadTouch(const Touch& touch);
    void MoveKnob(const Touch& touch);
    void ReadKeysAndMouse();

    Needed<GameObject> pad, joystick;
    int fingerId = -1;  // finger on the knob; -1 for none
    Vec2 mousePosition{0};
    bool isMouseLooking = false;  // the mouse button is held, and was pressed in this view
};

}  // namespace harvale
