#pragma once
/// Moves the mallet to where the player taps, and shakes the camera at each hit. The camera is a child of this object.

#include "engine/scene/Curve.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class InputManager : public SingletonMono<InputManager> {
    HARVALE_COMPONENT(InputManager)
public:
    bool start = false;  ///< set by a hit: the next `OnFrame` shakes the camera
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
    Curve curve;         // strength of the shake in units, over its duration

    bool isStriking = false;  // the pointer went down on the field, not on a button
    bool hammerIsUp = true;
    float hammerDownMaxTime = 0.5F;  // seconds that the mallet still stays down
    Vec3 originalPosition{0};        // where the mallet rests
    Vec3 stillPosition{0};           // position of this object, restored after each shake
    RoutineId shaking;
};

}  // namespace harvale
