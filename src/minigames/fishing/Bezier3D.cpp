#include "minigames/fishing/Bezier3D.h"

#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/world/MeshView.h"
#include "minigames/fishing/RodCurve.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ControlPoint, Component, bendForce)
HARVALE_DEFINE_COMPONENT(ForceItem, Component, force)
HARVALE_DEFINE_COMPONENT(Bezier3D, Component, cpArr, controlPoint, controlPointOnFishing, forceItem, tiedObjects)

void ForceItem::OnFrame() {
    constexpr float speed = 0.03F * 60;  // units a second
    const Input& input = Input::Get();
    const auto held = [&](const char* forward, const char* back) {
        return input.IsKeyHeld(forward) ? 1.F : input.IsKeyHeld(back) ? -1.F : 0.F;
    };
    const Vec3 way(0, held("W", "S"), held("D", "A"));
    if (way != Vec3(0)) transform().Translate(way * (speed * Clock::Get().FrameSeconds()));
}

void Bezier3D::OnStart() {
    if (cpArr.size() < 2 || !forceItem) return SetEnabled(false);
    topPos = cpArr.front()->transform().ToLocal(cpArr.back()->transform().Position());
    object().ForEachDescendant(MeshView::StaticType(), true,
                               [this](Component& view) { Take(static_cast<MeshView&>(view)); });
    for (const Ref<GameObject>& object : tiedObjects) {
        tied.push_back({object, cpArr.front()->transform().ToLocal(object->transform.Position())});
    }
    changeControlPoint(false);
    StartRoutine(StopLater());
}

void Bezier3D::Take(MeshView& view) {
    if (!view.mesh()) return;
    BentMesh bent{std::make_shared<Mesh>(*view.mesh()), {}, Mat4(1)};
    const Mat4 toFoot = glm::inverse(cpArr.front()->transform().LocalToWorld()) * view.transform().LocalToWorld();
    bent.fromFoot = glm::inverse(toFoot);
    for (const MeshVertex& vertex : bent.mesh->Vertices()) {
        bent.oriVertices.emplace_back(toFoot * Vec4(vertex.position, 1));
    }
    view.SetMesh(bent.mesh);
    meshes.push_back(std::move(bent));
}

Routine Bezier3D::StopLater() {
    co_await Seconds(1);
    SetEnabled(false);
}

void Bezier3D::changeControlPoint(bool air) {
    const std::vector<float>& stiffness = air ? controlPointOnFishing : controlPoint;
    for (size_t i = 0; i < cpArr.size() && i < stiffness.size(); ++i) cpArr[i]->bendForce = stiffness[i];
}

void Bezier3D::OnFrame() {
    TurnControlPoints();
    Bend();
}

void Bezier3D::TurnControlPoints() {
    for (size_t i = 1; i + 1 < cpArr.size(); ++i) {
        Transform& joint = cpArr[i]->transform();
        const Vec3 pull = cpArr[i - 1]->transform().ToLocal(forceItem->transform().Position()) - joint.LocalPosition();
        const float share = cpArr[i]->bendForce > 0 ? forceItem->force / cpArr[i]->bendForce : 1;
        joint.SetLocalRotation(Slerp(Quat(1, 0, 0, 0), FromToRotation({0, 1, 0}, pull), share));
    }
}

void Bezier3D::Bend() {
    std::vector<Vec3> points;
    for (const Ref<ControlPoint>& joint : cpArr) {
        points.push_back(cpArr.front()->transform().ToLocal(joint->transform().Position()));
    }
    const RodCurve curve(std::move(points));
    if (!curve.IsBent()) return;
    for (const TiedObject& end : tied) {
        end.object->transform.SetPosition(cpArr.front()->transform().ToWorld(curve.Bent(end.place, topPos.y)));
    }
    for (const BentMesh& bent : meshes) {
        std::vector<MeshVertex>& vertices = bent.mesh->EditVertices();
        for (size_t i = 0; i < vertices.size(); ++i) {
            vertices[i].position = Vec3(bent.fromFoot * Vec4(curve.Bent(bent.oriVertices[i], topPos.y), 1));
        }
        bent.mesh->UpdateNormals();
    }
}

}  // namespace harvale
