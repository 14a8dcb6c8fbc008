#pragma once
/// Moves the bodies in fixed steps and tells who touches whom. Game code asks `Physics` instead.

#include <vector>

#include "engine/world/Body.h"
#include "engine/world/Physics.h"

namespace harvale {

class PhysicsWorld {
public:
    static PhysicsWorld& Get();

    /// Switched on again while it still touches, a collider makes a new touch.
    void Forget(const Collider& collider);

    /// One fixed step: bodies move, then contacts are told. A system of the world's physics moment.
    void Step();
    /// Particles of one object have hit another one.
    static void TellOfParticles(Ref<GameObject> hit, Ref<GameObject> particles);

private:
    /// Two colliders that touch; the first belongs to a body.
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
    static void Tell(const News& news);
    static void Tell(Ref<Collider> collider, Ref<Collider> other, bool isTrigger);

    std::vector<Touch> touches, lastTouches;
    std::vector<News> news;
};

}  // namespace harvale
