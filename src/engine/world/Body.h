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
        Continuous,     ///< a force over one fixed step, divided by the mass
        VelocityChange  ///< added to the velocity as it is, whatever the mass
    };
    /// Takes effect in the next physics step, after `OnFixedStep`.
    void AddForce(Vec3 force, Force kind = Force::Continuous);

    static constexpr Vec3 gravity{0, -9.81F, 0};

private:
    friend class PhysicsWorld;
    void Integrate(float seconds);
    /// Moves the body by `way`, out of a solid, and stops its movement towards that solid.
    void Push(Vec3 way);

    Vec3 gatheredChange{0};
};

}  // namespace harvale
