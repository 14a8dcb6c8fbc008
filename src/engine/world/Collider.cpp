#include "engine/world/Collider.h"

#include "engine/world/PhysicsWorld.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(Collider, Component, isTrigger, pressedObject)
HARVALE_DEFINE_COMPONENT(BoxCollider, Collider, center, size)
HARVALE_DEFINE_COMPONENT(SphereCollider, Collider, center, radius)

void Collider::OnDisable() {
    PhysicsWorld::Get().Forget(*this);
}

void Collider::Refresh() const {
    const uint32_t place = transform().Version();
    if (place == knownPlace) return;
    knownPlace = place;
    solid = MakeSolid();
    bounds = solid.WorldBounds();
}

const Bounds& Collider::WorldBounds() const {
    Refresh();
    return bounds;
}

const Solid& Collider::WorldSolid() const {
    Refresh();
    return solid;
}

void BoxCollider::SetBox(Vec3 newCenter, Vec3 newSize) {
    center = newCenter;
    size = newSize;
    MarkReshaped();
}

Solid BoxCollider::MakeSolid() const {
    return Solid::Box(transform().LocalToWorld(), center, size);
}

void SphereCollider::SetSphere(Vec3 newCenter, float newRadius) {
    center = newCenter;
    radius = newRadius;
    MarkReshaped();
}

Solid SphereCollider::MakeSolid() const {
    const Vec3 scale = transform().LossyScale();
    return {transform().ToWorld(center), glm::mat3(1), Vec3(0), radius * std::max({scale.x, scale.y, scale.z})};
}

}  // namespace harvale
