#pragma once
/// Lets an object fall, fly and bump. Its transform may be set at any time; the body goes on from there. Rotation is
/// left to the game's own code.

#include "engine/scene/GameObject.h"

namespace harvale {

class Body : public Component {
    HARVALE_COMPONENT(Body)
public:
    using ListedAs = Body;

    Vec3 velocity{0};  ///< units a second
    float mass = 1;
    float drag = 0;
    bool usesGravity = true;
    bool isKinematic = false;  ///< moved by code alone: no gravity, no forces, not pushed by others
    bool keepsHeight = false;  ///< never moves up or down by itself

    enum class Force {
        Continuous,     ///< divided by the mass, over one step
        VelocityChange  ///< added to the velocity at once, whatever the mass
    };
    /// Counts in the next physics step, after the fixed calls.
    void AddForce(Vec3 force, Force kind = Force::Continuous);

    static constexpr Vec3 gravity{0, -9.81F, 0};

private:
    friend class PhysicsWorld;
    void Integrate(float seconds);
    /// Out of something solid, which also takes the speed towards it.
    void Push(Vec3 way);

    Vec3 gatheredChange{0};
};

}  // namespace harvale
