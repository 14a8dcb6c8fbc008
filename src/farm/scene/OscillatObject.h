#pragma once
/// Moves an object to and fro between two places, such as the floating board.

#include "engine/scene/GameObject.h"

namespace harvale {

class OscillatObject : public Component {
    HARVALE_COMPONENT(OscillatObject)
protected:
    void OnFrame() override;

private:
    Needed<GameObject> isoObject;
    Vec3 pos1{0}, pos2{0, 0.1F, 0};
    float speed = 5;  ///< angular speed of the sine wave, in radians a second
};

}  // namespace harvale
