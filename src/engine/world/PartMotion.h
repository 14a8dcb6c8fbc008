#pragma once
/// Motions that never end, for scenery: sails that turn, signs that swing.

#include "engine/scene/GameObject.h"

namespace harvale {

/// Turns a part without end: {"SpinPart": {"part": "sails", "turn": [0, 0, 50]}}.
class SpinPart : public Component {
    HARVALE_COMPONENT(SpinPart)
public:
    std::string part;  ///< an object below this one; "" turns the object itself
    Vec3 turn{0};      ///< degrees a second about its own axes

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    Ref<GameObject> moved;
};

/// Slides a part along `way`, then puts it back and begins again, as for a belt or a stream:
/// {"SlidePart": {"part": "belt", "way": [0.6, 0, 0], "seconds": 3}}.
class SlidePart : public Component {
    HARVALE_COMPONENT(SlidePart)
public:
    std::string part;
    Vec3 way{0};
    float seconds = 1;

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    Ref<GameObject> moved;
    Vec3 restPosition{0};
    float progress = 0;
};

/// Swings a part to both sides of its rest pose: {"SwingPart": {"part": "bird", "turn": [0, 30, 0], "seconds": 2}}.
class SwingPart : public Component {
    HARVALE_COMPONENT(SwingPart)
public:
    std::string part;
    Vec3 turn{0}, move{0};  ///< greatest swing to one side, in degrees and units
    float seconds = 4;      ///< for one swing to both sides

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    Ref<GameObject> moved;
    Vec3 restTurn{0}, restPosition{0};
};

}  // namespace harvale
