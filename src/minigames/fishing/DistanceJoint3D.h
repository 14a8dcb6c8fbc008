#pragma once
/// The line between the rod and the hook: it holds the hook's body at a set distance, on which it swings.

#include "engine/world/Body.h"

namespace harvale {

class DistanceJoint3D : public Component {
    HARVALE_COMPONENT(DistanceJoint3D)
public:
    Needed<GameObject> connectedRigidbody;  ///< the line's fixed end
    bool determineDistanceOnStart = true;
    float distance = 0;  ///< length of the line
    float spring = 0.1F;
    float damper = 5;

protected:
    void OnStart() override;
    void OnFixedStep() override;
};

}  // namespace harvale
