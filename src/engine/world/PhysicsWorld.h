#pragma once
/// Moves the bodies in fixed steps, and reports colliders that begin to touch. Game code uses `Physics` instead.

#include <vector>

#include "engine/world/Body.h"
#include "engine/world/Physics.h"

namespace harvale {

class PhysicsWorld {
public:
    static PhysicsWorld& Get();

    /// Forgets what a collider touches, so that its touches count as new once it is switched on again.
    void Forget(const Collider& collider);

    /// Does one fixed step: moves the bodies, then reports new touches. The world calls it at `Moment::Physics`.
    void Step();
    /// Reports to an object that particles of another one have hit it.
    static void NotifyParticleHit(Ref<GameObject> hit, Ref<GameObject> particles);

private:
    /// Two colliders that touch; `own` belongs to the body that found the touch.
    struct Touch {
        Collider* own;
        Collider* other;
        bool operator==(const Touch&) const = default;
    };
    struct News {
        Ref<Collider> own, other;
    };
    static bool Contains(const std::vector<Touch>& list, const Touch& touch);
    void FindTouches(Body& body);
    void FindTouches(Body& body, Collider& own);
    static void Notify(const News& news);
    static void Notify(Ref<Collider> collider, Ref<Collider> other, bool isTrigger);

    std::vector<Touch> touches, lastTouches;
    std::vector<News> news;
};

}  // namespace harvale
