#include "core/effects/MeshCombiner.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(MeshCombiner, Component)

void MeshCombiner::OnStart() {
    std::vector<MeshEntry> batch;
    size_t vertices = 0;
    const auto finishBatch = [&] {
        AddMesh(batch);
        batch.clear();
        vertices = 0;
    };
    for (const Ref<MeshView>& view : object().GetComponentsInChildren<MeshView>()) {
        const std::shared_ptr<const Mesh> mesh = view->mesh();
        const Vec3 place = view->transform().Position();
        const Mat4 toWorld = view->transform().LocalToWorld();
        Hide(*view);
        if (!mesh || IsLandInUse(place)) continue;
        const bool isOtherKind = !batch.empty() && batch.back().mesh->IsSmooth() != mesh->IsSmooth();
        if (!batch.empty() && (isOtherKind || vertices + mesh->Vertices().size() > mostVertices)) finishBatch();
        batch.push_back({mesh, toWorld});
        vertices += mesh->Vertices().size();
    }
    finishBatch();
}

void MeshCombiner::Hide(MeshView& view) {
    // Keeps its own object active: the joined meshes are children of it.
    if (&view.object() != &object()) view.object().SetActive(false);
    GameObject::Destroy(Ref<Component>(view));
    view.SetEnabled(false);
}

void MeshCombiner::AddMesh(const std::vector<MeshEntry>& combine) {
    const Ref<GameObject> combined = GameObject::Create("Combined");
    const auto mesh = std::make_shared<Mesh>();
    for (const MeshEntry& entry : combine) mesh->Append(*entry.mesh, entry.toWorld);
    const Ref<MeshView> view = combined->AddComponent<MeshView>();
    view->SetMesh(mesh);
    view->standsStill = true;
    view->castsShadow = view->receivesShadow = false;
    combined->SetParent(object());
    combinedMeshObjects.push_back(combined);
}

void MeshCombiner::DestroyAllCombinedMesh() {
    for (const Ref<GameObject>& combined : combinedMeshObjects) GameObject::Destroy(combined);
    combinedMeshObjects.clear();
}

bool MeshCombiner::IsLandInUse(Vec3 poss) const {
    return poss.x >= start.x && poss.x <= end.x && poss.z >= start.y && poss.z <= end.y;
}

}  // namespace harvale
