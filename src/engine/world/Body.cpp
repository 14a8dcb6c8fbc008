#include "engine/world/Body.h"

#include "engine/base/Clock.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(Body, Component, velocity, mass, drag, usesGravity, isKinematic, keepsHeight)

void Body::AddForce(Vec3 force, Force kind) {
    gatheredChange += kind == Force::VelocityChange ? force : force * (float(Clock::fixedStep) / std::max(mass, 1e-6F));
}

void Body::Integrate(float seconds) {
    const Vec3 change = std::exchange(gatheredChange, Vec3(0));
    if (isKinematic) return;
    velocity += change;
    if (usesGravity) velocity += gravity * seconds;
    velocity *= std::max(0.0F, 1 - drag * seconds);
    if (keepsHeight) velocity.y = 0;
    if (velocity != Vec3(0)) transform().Translate(velocity * seconds);
}

void Body::Push(Vec3 way) {
    if (keepsHeight) way.y = 0;
    transform().Translate(way);
    const Vec3 direction = Normalized(way);
    velocity -= direction * std::min(0.0F, glm::dot(velocity, direction));
}

}  // namespace harvale
