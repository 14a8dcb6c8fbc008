#pragma once
/// Shakes the size of its object, as a touch or a hit does.

#include "engine/scene/Component.h"

namespace harvale {

class VFXController : public Component {
    HARVALE_COMPONENT(VFXController)
public:
    void PlayScaleShake();

private:
    Routine ScaleShake();

    float shakeSize = 0.12F;  ///< the largest change, as a share of the object's size
    float shakeSeconds = 0.4F;
    float shakesPerSecond = 8;
    RoutineId shaking;
};

}  // namespace harvale
