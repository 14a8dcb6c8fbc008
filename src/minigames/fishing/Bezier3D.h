#pragma once
/// Bends the rod towards an object that pulls at it. It does so for the first second of the scene and then leaves the
/// rod as it is.

#include <memory>
#include <vector>

#include "engine/draw/Mesh.h"
#include "engine/scene/GameObject.h"

namespace harvale {

class MeshView;

/// A joint of the rod.
class ControlPoint : public Component {
    HARVALE_COMPONENT(ControlPoint)
public:
    float bendForce = 10;  ///< how stiff it is
};

/// The object that the rod bends towards. The keys W, S, A and D move it.
class ForceItem : public Component {
    HARVALE_COMPONENT(ForceItem)
public:
    float force = 10;

protected:
    void OnFrame() override;
};

class Bezier3D : public Component {
    HARVALE_COMPONENT(Bezier3D)
public:
    /// Sets the stiffness of the joints: `air` for a line that is out, otherwise for a rod at rest.
    void changeControlPoint(bool air);

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    /// One mesh of the rod, with its original vertices in the local space of the rod's foot.
    struct BentMesh {
        std::shared_ptr<Mesh> mesh;
        std::vector<Vec3> oriVertices;
        Mat4 fromFoot{1};
    };
    /// Something that is tied to the rod, such as the line's end.
    struct TiedObject {
        Ref<GameObject> object;
        Vec3 place{0};  // position on the straight rod, in the local space of its foot
    };
    void Take(MeshView& view);
    void TurnControlPoints();
    void Bend();
    Routine StopLater();

    std::vector<Ref<ControlPoint>> cpArr;                    ///< joints from the foot to the tip
    std::vector<float> controlPoint, controlPointOnFishing;  ///< stiffness of the joints at rest and while fishing
    Ref<ForceItem> forceItem;
    std::vector<Ref<GameObject>> tiedObjects;
    std::vector<BentMesh> meshes;
    std::vector<TiedObject> tied;
    Vec3 topPos{0};
};

}  // namespace harvale
