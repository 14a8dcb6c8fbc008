#pragma once
/// Where an object stands: position, rotation and scale relative to its parent, and what follows from them in the
/// world.

#include "engine/base/Math.h"

namespace harvale {

class GameObject;
class RectTransform;

class Transform {
public:
    explicit Transform(GameObject& owner) : owner(owner) {}
    Transform(const Transform&) = delete;

    Vec3 LocalPosition() const;
    void SetLocalPosition(Vec3 position);
    Quat LocalRotation() const { return localRotation; }
    void SetLocalRotation(Quat rotation);
    /// Degrees about x, y and z, each from 0 up to 360. Quarter turns read back exactly.
    Vec3 LocalEulerAngles() const { return Vec3(eulerDegrees); }
    void SetLocalEulerAngles(Vec3 degrees);
    Vec3 LocalScale() const { return localScale; }
    void SetLocalScale(Vec3 scale);
    void SetLocalScale(float scale) { SetLocalScale(Vec3(scale)); }

    Vec3 Position() const { return Vec3(LocalToWorld()[3]); }
    void SetPosition(Vec3 position);
    Quat Rotation() const;
    void SetRotation(Quat rotation);
    Vec3 EulerAngles() const;
    void SetEulerAngles(Vec3 degrees);
    /// Scale in the world; not exact where an object is turned below a parent that is scaled unevenly.
    Vec3 LossyScale() const;

    const Mat4& LocalToWorld() const;
    /// A number that changes whenever the place in the world may have changed.
    uint32_t Version() const {
        LocalToWorld();
        return version;
    }

    Vec3 ToWorld(Vec3 localPoint) const;
    Vec3 ToLocal(Vec3 worldPoint) const;
    Vec3 Forward() const { return Rotation() * Vec3(0, 0, 1); }
    Vec3 Up() const { return Rotation() * Vec3(0, 1, 0); }
    Vec3 Right() const { return Rotation() * Vec3(1, 0, 0); }
    /// Turns the object so that it looks along the direction. A zero direction changes nothing.
    void SetForward(Vec3 direction);
    void LookAt(Vec3 worldPoint) { SetForward(worldPoint - Position()); }
    void Translate(Vec3 worldMovement) { SetPosition(Position() + worldMovement); }
    /// Turns the object about its own axes, in degrees.
    void Rotate(Vec3 degrees);
    void RotateAround(Vec3 worldPoint, Vec3 worldAxis, float degrees);

    /// Marks the world matrices of this object and all below it as outdated.
    void MarkMoved();

private:
    friend class GameObject;
    friend class RectTransform;
    friend class Cloner;
    const Transform* ParentTransform() const;

    GameObject& owner;
    Vec3 localPosition{0};
    Vec3 localScale{1};
    Quat localRotation{1, 0, 0, 0};
    glm::dvec3 eulerDegrees{0};
    mutable Mat4 world{1};
    mutable uint32_t version = 0;
    mutable bool isMoved = true;
};

/// The rotation that looks along `forward`, with its y axis as near to `up` as possible.
Quat LookRotation(Vec3 forward, Vec3 up = {0, 1, 0});
/// The shortest turn from one direction to another.
Quat FromToRotation(Vec3 from, Vec3 to);
Quat EulerRotation(Vec3 degrees);
/// A share of the shortest turn between two rotations, limited to 0..1.
Quat Slerp(Quat from, Quat to, float t);
/// Turns `from` towards `to`, by at most so many degrees.
Quat RotateTowards(Quat from, Quat to, float maxDegrees);

}  // namespace harvale
