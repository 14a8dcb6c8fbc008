#pragma once
/// The mallet, which comes down where the player taps, and the shake of the picture at each hit: the camera hangs on
/// this object.

#include "engine/scene/Curve.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class InputManager : public SingletonMono<InputManager> {
    HARVALE_COMPONENT(InputManager)
public:
    bool start = false;  ///< something was hit: shakes from the next frame on
    void Shake();

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    Routine Shaking();
    void Swing();
    void MoveOverTarget();
    void SetHammer(bool isUp);
    void TurnHammer();

    Needed<GameObject> hammer, hammerHolder;
    float duration = 1;  // seconds of a shake
    Curve curve;         // its strength, in units, over the share of that time

    bool isStriking = false;  // the pointer went down on the field, not on a button
    bool hammerIsUp = true;
    float hammerDownMaxTime = 0.5F;  // seconds that it still stays down
    Vec3 originalPosition{0};        // where it rests
    Vec3 stillPosition{0};           // of this object: all shakes come back there
    RoutineId shaking;
};

}  // namespace harvale
