#include "core/effects/MeshGenerator.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/draw/Model.h"
#include "engine/world/Physics.h"
#include "engine/world/WorldKit.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(MeshGenerator, Component, pattern, mesh, seed, size, meshNumber, startHeight)

void MeshGenerator::OnStart() {
    view = GameObject::Create(object().name() + " copies")->AddComponent<MeshView>();
    view->standsStill = true;
    view->object().SetParent(object());
    if (!pattern) return;
    for (const Ref<MeshView>& shape : pattern->GetComponentsInChildren<MeshView>()) {
        places.push_back(shape->transform().LocalToWorld());
    }
}

/// Looks for the ground in each frame, as it may change.
void MeshGenerator::OnFrame() {
    AddTextureCoordinates();
    if (places != shownPlaces) {
        shownPlaces = places;
        ShowCopies();
    }
    places.clear();
}

void MeshGenerator::AddTextureCoordinates() {
    Random random{uint32_t(seed)};
    for (int i = 0; i < meshNumber; ++i) {
        const float x = size.x + random.Range(-reach, reach);
        const float z = size.y + random.Range(-reach, reach);
        const auto hit = Physics::Raycast({.origin = {x, startHeight, z}, .direction = {0, -1, 0}});
        if (hit) places.push_back(glm::translate(Mat4(1), hit->point));
    }
}

void MeshGenerator::ShowCopies() {
    const std::shared_ptr<const Model> model = WorldKit::Models().Find(mesh);
    if (!model) return;
    const auto copies = std::make_shared<Mesh>();
    for (const Mat4& place : places) copies->Append(*model->whole, place);
    view->SetMesh(copies);
}

}  // namespace harvale
