#pragma once
/// The part of an object that rays hit, that the pointer presses and that bodies touch. Switch it off and none of them
/// finds it.

#include "engine/scene/GameObject.h"
#include "engine/world/Geometry.h"

namespace harvale {

class Collider : public Component {
    HARVALE_COMPONENT(Collider)
public:
    using ListedAs = Collider;

    /// Reports touches but stops nothing. Rays and presses still hit it.
    bool isTrigger = false;
    /// The object that gets the presses on this collider, as a field does for its sign. When empty, the collider's own
    /// object gets them.
    Ref<GameObject> pressedObject;

    /// The smallest box along the world's axes that holds the collider. Also right while the collider is switched off.
    const Bounds& WorldBounds() const;
    float Height() const { return WorldBounds().Size().y; }
    const Solid& WorldSolid() const;

protected:
    void OnDisable() override;
    virtual Solid MakeSolid() const = 0;
    /// Call it after a change of the shape.
    void MarkReshaped() { knownPlace = 0; }

private:
    friend class PhysicsWorld;
    void Refresh() const;

    mutable Solid solid;
    mutable Bounds bounds;
    mutable uint32_t knownPlace = 0;  // the transform's version for which the two above hold
};

/// A box that turns and grows with its object.
class BoxCollider : public Collider {
    HARVALE_COMPONENT(BoxCollider)
public:
    /// `Center` and `Size` are in the object's own space.
    Vec3 Center() const { return center; }
    Vec3 Size() const { return size; }
    void SetBox(Vec3 center, Vec3 size);

protected:
    Solid MakeSolid() const override;

private:
    Vec3 center{0}, size{1};
};

class SphereCollider : public Collider {
    HARVALE_COMPONENT(SphereCollider)
public:
    float Radius() const { return radius; }
    void SetSphere(Vec3 center, float radius);

protected:
    Solid MakeSolid() const override;

private:
    Vec3 center{0};
    float radius = 0.5F;
};

}  // namespace harvale
