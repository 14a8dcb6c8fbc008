/*
 * Computes an object's place in the world from its local position, rotation and scale, and turns
 * world values back into local ones. The setters change local values and mark the object and all
 * below it as moved; the world matrix is only rebuilt when `LocalToWorld` is next asked for it,
 * parents first. Each rotation is held twice, as a quaternion for the maths and as degrees for
 * reading back, so both must be set together. Setters for world values go through the parent and
 * end in the local setters.
 */
#include "engine/scene/Transform.h"

#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtx/quaternion.hpp>

#include <cmath>

#include "engine/scene/GameObject.h"
#include "engine/scene/RectTransform.h"

namespace harvale {
namespace {

// Brings an angle into 0 up to 360: -90 becomes 270. A tiny negative angle plus 360 can round to
// exactly 360, which the last line turns into 0.
double Wrapped(double degrees) {
    double wrapped = std::fmod(degrees, 360);
    if (wrapped < 0) wrapped += 360;
    return wrapped >= 360 ? 0 : wrapped;
}

/// Rounds to 0.001 degrees: rotations in single precision give angles such as 90.00001.
double Tidy(double degrees) {
    return Wrapped(std::round(degrees * 1000) / 1000);
}

/// Angles in degrees, for turns about z first, then x, then y.
glm::dvec3 ToEuler(const Quat& rotation) {
    const glm::dmat3 m = glm::mat3_cast(glm::dquat(rotation));
    const double sinX = -m[2][1];
    // With x at about 90 or -90 degrees, y and z turn about the same axis and can't be told apart.
    // All of the turn goes to y: (90, 50, 20) reads back as (90, 30, 0).
    if (std::abs(sinX) > 0.999999) {
        return {Tidy(sinX > 0 ? 90 : -90), Tidy(glm::degrees(std::atan2(-m[0][2], m[0][0]))), 0};
    }
    return {Tidy(glm::degrees(std::asin(sinX))), Tidy(glm::degrees(std::atan2(m[2][0], m[2][2]))),
            Tidy(glm::degrees(std::atan2(m[0][1], m[1][1])))};
}

}  // namespace

Quat EulerRotation(Vec3 degrees) {
    const Vec3 r = glm::radians(degrees);
    return glm::angleAxis(r.y, Vec3(0, 1, 0)) * glm::angleAxis(r.x, Vec3(1, 0, 0)) * glm::angleAxis(r.z, Vec3(0, 0, 1));
}

Quat LookRotation(Vec3 forward, Vec3 up) {
    const Vec3 z = Normalized(forward);
    if (z == Vec3(0)) return {1, 0, 0, 0};
    Vec3 x = Normalized(glm::cross(up, z));
    // Looking straight up with the default `up` leaves no cross product, so the x axis stands in:
    // forward (0, 1, 0) then gets (0, 0, -1) as its y axis.
    if (x == Vec3(0)) x = Vec3(1, 0, 0);
    return glm::normalize(glm::quat_cast(glm::mat3(x, glm::cross(z, x), z)));
}

Quat FromToRotation(Vec3 from, Vec3 to) {
    return glm::rotation(Normalized(from), Normalized(to));
}

Quat Slerp(Quat from, Quat to, float t) {
    return glm::slerp(from, to, Clamp01(t));
}

Quat RotateTowards(Quat from, Quat to, float maxDegrees) {
    // A quaternion and its negative are the same rotation, hence `abs`. Rounding can lift the
    // product above 1, where `acos` gives no number.
    const float between = glm::degrees(2 * std::acos(std::min(std::abs(glm::dot(from, to)), 1.0F)));
    return between <= maxDegrees ? to : Slerp(from, to, maxDegrees / between);
}

const Transform* Transform::ParentTransform() const {
    return owner.parent() ? &owner.parent()->transform : nullptr;
}

void Transform::MarkMoved() {
    // Holds because `LocalToWorld` updates the parents before it clears an object's own mark:
    // nothing up to date stands below something outdated.
    if (isMoved) return;  // everything below is marked already
    isMoved = true;
    for (GameObject* child : owner.children()) child->transform.MarkMoved();
}

const Mat4& Transform::LocalToWorld() const {
    if (!isMoved) return world;
    const Mat4 parentWorld = ParentTransform() ? ParentTransform()->LocalToWorld() : Mat4(1);
    Mat4 local = glm::mat4_cast(localRotation);
    local[0] *= localScale.x;
    local[1] *= localScale.y;
    local[2] *= localScale.z;
    local[3] = Vec4(LocalPosition(), 1);
    world = parentWorld * local;
    isMoved = false;
    ++version;
    return world;
}

Vec3 Transform::LocalPosition() const {
    return owner.rect() ? owner.rect()->PositionInParent() : localPosition;
}

void Transform::SetLocalPosition(Vec3 position) {
    if (owner.rect())
        owner.rect()->SetPositionInParent(position);
    else if (position == localPosition)
        return;
    localPosition = position;
    MarkMoved();
}

void Transform::SetLocalRotation(Quat rotation) {
    localRotation = rotation;
    eulerDegrees = ToEuler(rotation);
    MarkMoved();
}

// Keeps the given angles, since `ToEuler` may find others for the same rotation: (100, 0, 0) would
// read back as (80, 180, 180).
void Transform::SetLocalEulerAngles(Vec3 degrees) {
    eulerDegrees = {Wrapped(degrees.x), Wrapped(degrees.y), Wrapped(degrees.z)};
    localRotation = EulerRotation(degrees);
    MarkMoved();
}

void Transform::SetLocalScale(Vec3 scale) {
    if (scale == localScale) return;
    localScale = scale;
    MarkMoved();
}

void Transform::SetPosition(Vec3 position) {
    const Transform* parent = ParentTransform();
    SetLocalPosition(parent ? parent->ToLocal(position) : position);
}

Quat Transform::Rotation() const {
    const Transform* parent = ParentTransform();
    return parent ? parent->Rotation() * localRotation : localRotation;
}

void Transform::SetRotation(Quat rotation) {
    const Transform* parent = ParentTransform();
    // The world rotation is parent times local, so the parent's inverse goes on the left.
    SetLocalRotation(parent ? glm::inverse(parent->Rotation()) * rotation : rotation);
}

Vec3 Transform::EulerAngles() const {
    return ParentTransform() ? Vec3(ToEuler(Rotation())) : LocalEulerAngles();
}

void Transform::SetEulerAngles(Vec3 degrees) {
    const Transform* parent = ParentTransform();
    if (!parent || parent->Rotation() == Quat(1, 0, 0, 0))
        SetLocalEulerAngles(degrees);
    else
        SetRotation(EulerRotation(degrees));
}

Vec3 Transform::LossyScale() const {
    const Mat4& m = LocalToWorld();
    return {glm::length(Vec3(m[0])), glm::length(Vec3(m[1])), glm::length(Vec3(m[2]))};
}

Vec3 Transform::ToWorld(Vec3 localPoint) const {
    return Vec3(LocalToWorld() * Vec4(localPoint, 1));
}
Vec3 Transform::ToLocal(Vec3 worldPoint) const {
    return Vec3(glm::inverse(LocalToWorld()) * Vec4(worldPoint, 1));
}

void Transform::SetForward(Vec3 direction) {
    if (Normalized(direction) != Vec3(0)) SetRotation(LookRotation(direction));
}

void Transform::Rotate(Vec3 degrees) {
    // Turns about y alone are added up in degrees, so repeated small turns don't gather rounding
    // errors from quaternions: 350 plus 20 gives 10.
    if (degrees.x == 0 && degrees.z == 0 && eulerDegrees.x == 0 && eulerDegrees.z == 0) {
        SetLocalEulerAngles(Vec3(0, float(eulerDegrees.y + degrees.y), 0));
    } else {
        SetLocalRotation(glm::normalize(localRotation * EulerRotation(degrees)));
    }
}

void Transform::RotateAround(Vec3 worldPoint, Vec3 worldAxis, float degrees) {
    const Quat turn = glm::angleAxis(glm::radians(degrees), Normalized(worldAxis));
    // Swings the position about the point, then turns the object by the same amount: 90 degrees
    // about y at the origin moves (0, 0, 1) to (1, 0, 0).
    SetPosition(worldPoint + turn * (Position() - worldPoint));
    SetRotation(turn * Rotation());
}

}  // namespace harvale
