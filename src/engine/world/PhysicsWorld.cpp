#include "engine/world/PhysicsWorld.h"

#include "engine/base/Clock.h"
#include "engine/scene/CallAllOn.h"
#include "engine/scene/World.h"

namespace harvale {
namespace {

/// Calls the enabled components of an object. Stops once `partner` is destroyed or the object hidden, as each call may
/// do that.
template <class Partner, class Call>
void NotifyAllOn(const Ref<GameObject>& object, const Ref<Partner>& partner, Call call) {
    CallAllOn(object, [&](Component& component) {
        if (partner && component.IsObjectActive()) call(component);
    });
}

}  // namespace

PhysicsWorld& PhysicsWorld::Get() {
    static PhysicsWorld physics;
    return physics;
}

void PhysicsWorld::Forget(const Collider& collider) {
    std::erase_if(lastTouches, [&](const Touch& touch) { return touch.own == &collider || touch.other == &collider; });
}

// --- Rays ------------------------------------------------------------------------------------------------------------

std::optional<RayHit> Physics::Raycast(const Ray& ray, const RayOptions& options) {
    const BoxTest test(ray);
    float nearest = options.length;
    Collider* found = nullptr;
    Vec3 normal{0};
    for (Collider* collider : World::On<Collider>()) {
        if (!test.Touches(collider->WorldBounds(), nearest)) continue;
        if (!options.layers.Contains(collider->object().layer())) continue;
        const std::optional<Solid::Entry> entry = collider->WorldSolid().Intersect(ray);
        if (!entry || entry->distance > nearest) continue;
        nearest = entry->distance;
        normal = entry->normal;
        found = collider;
    }
    if (!found) return std::nullopt;
    return RayHit{ray.At(nearest), normal, nearest, found, found->object()};
}

std::optional<RayHit> Physics::Linecast(Vec3 from, Vec3 to, LayerMask layers) {
    const Vec3 direction = Normalized(to - from);
    if (direction == Vec3(0)) return std::nullopt;
    return Raycast({from, direction}, {layers, glm::distance(from, to)});
}

std::optional<RayHit> Physics::GroundBelow(Vec3 point, LayerMask layers) {
    return Raycast({point + Vec3(0, 100, 0), Vec3(0, -1, 0)}, {layers});
}

// --- Bodies ----------------------------------------------------------------------------------------------------------

void PhysicsWorld::Step() {
    for (Body* body : World::On<Body>()) body->Integrate(float(Clock::fixedStep));
    touches.clear();
    for (Body* body : World::On<Body>()) {
        if (!body->isKinematic) FindTouches(*body);
    }
    std::swap(touches, lastTouches);
    // Raises events after all contacts are found: a handler may disable colliders.
    const std::vector<News> now = std::exchange(news, {});
    for (const News& entry : now) Notify(entry);
}

bool PhysicsWorld::Contains(const std::vector<Touch>& list, const Touch& touch) {
    return std::find(list.begin(), list.end(), touch) != list.end();
}

void PhysicsWorld::FindTouches(Body& body) {
    body.object().ForEachDescendant(Collider::StaticType(), false, [&](Component& component) {
        if (component.isEnabled()) FindTouches(body, static_cast<Collider&>(component));
    });
}

void PhysicsWorld::FindTouches(Body& body, Collider& own) {
    for (Collider* other : World::On<Collider>()) {
        if (!own.WorldBounds().Overlaps(other->WorldBounds())) continue;
        const std::optional<Vec3> wayOut = own.WorldSolid().SeparationFrom(other->WorldSolid());
        const Ref<Body> otherBody = wayOut ? other->object().GetComponentInParent<Body>() : nullptr;
        if (!wayOut || otherBody == &body) continue;
        if (Contains(touches, {other, &own})) continue;  // the other object's body has found this pair itself
        const bool isOtherFree = otherBody && otherBody->IsActiveAndEnabled() && !otherBody->isKinematic;
        const Touch touch{&own, other};
        touches.push_back(touch);
        if (!Contains(lastTouches, touch)) news.push_back({own, *other});
        if (own.isTrigger || other->isTrigger) continue;
        body.Push(isOtherFree ? *wayOut * 0.5F : *wayOut);
        if (isOtherFree) otherBody->Push(*wayOut * -0.5F);
    }
}

void PhysicsWorld::Notify(const News& news) {
    if (!news.own || !news.other || !news.own->IsActiveAndEnabled() || !news.other->IsActiveAndEnabled()) return;
    const bool isTrigger = news.own->isTrigger || news.other->isTrigger;
    Notify(news.own, news.other, isTrigger);
    Notify(news.other, news.own, isTrigger);
}

void PhysicsWorld::Notify(Ref<Collider> collider, Ref<Collider> other, bool isTrigger) {
    if (!collider) return;
    NotifyAllOn(collider->object(), other, [&](Component& component) {
        isTrigger ? component.OnTriggerEnter(*other) : component.OnCollisionEnter(*other);
    });
}

void PhysicsWorld::NotifyParticleHit(Ref<GameObject> hit, Ref<GameObject> particles) {
    NotifyAllOn(hit, particles, [&](Component& component) { component.OnParticleCollision(*particles); });
}

}  // namespace harvale
