#include "minigames/fishing/DistanceJoint3D.h"

#include "engine/base/Clock.h"
#include "minigames/fishing/Along.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(DistanceJoint3D, Component, connectedRigidbody, determineDistanceOnStart, distance, spring,
                         damper)

void DistanceJoint3D::OnStart() {
    if (determineDistanceOnStart) {
        distance = glm::distance(transform().Position(), connectedRigidbody->transform.Position());
    }
}

void DistanceJoint3D::OnFixedStep() {
    const Ref<Body> body = GetComponent<Body>();
    const Vec3 line = transform().Position() - connectedRigidbody->transform.Position();
    const float length = glm::length(line);
    constexpr float shortest = 1e-5F;
    if (length > shortest) transform().Translate(line * ((distance - length) / length));
    const Vec3 swing = line + body->velocity + Body::gravity * spring;
    body->velocity = (swing - Along(line, swing)) / (1 + damper * float(Clock::fixedStep));
}

}  // namespace harvale
