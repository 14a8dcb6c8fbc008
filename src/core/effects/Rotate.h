#pragma once
/// A model that spins by itself, and that the player can turn by dragging it. Some time after the last touch it begins
/// to spin again. It needs a collider.

#include "engine/scene/Component.h"

namespace harvale {

class Rotate : public Component {
    HARVALE_COMPONENT(Rotate)
public:
    /// Turns the model by one frame's step while the player drags it. `dir` is 1 or -1.
    void RotateModel(int dir);
    /// Lets the model spin by itself again, slowly at first.
    void Release();

protected:
    void OnStart() override;
    void OnFrame() override;
    void OnPress() override;
    void OnHold() override;
    void OnRelease() override;

private:
    void TurnBy(float degrees);

    Vec3 angle{0};       // rotation at the start
    float speed = 100;   ///< degrees a second
    float curSpeed = 0;  // rises to `speed` after each stop
    bool pause = false;
    bool invokingRelease = false;
    Vec2 pivotPos{0}, prevPos{0};  // pixels of the screen
};

}  // namespace harvale
