/*
 * Looks up a model by name and spreads its meshes over mesh views, on this object and on an object
 * for each part. All of these views share one material, so a change of colour or grey reaches the
 * whole model. Changing the model clears the old views and parts before new ones are made.
 */
#include "engine/world/ModelView.h"

#include "engine/world/Animator.h"
#include "engine/world/WorldKit.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ModelView, Component, model, hasParts, standsStill, swayDegrees, material, meshes, parts)

void ModelView::OnCreate() {
    // Before this, `SetModel` just stores the name; from now on it shows the model at once.
    isShown = true;
    // A copied model already has its parts, but needs a material of its own.
    material = std::make_shared<Material>(*material);
    material->swayDegrees = swayDegrees;
    if (meshes.empty()) return Show();
    for (const Ref<MeshView>& mesh : meshes) {
        if (mesh) mesh->ShareMaterial(material);
    }
}

void ModelView::SetModel(std::string name) {
    if (name == model) return;
    model = std::move(name);
    if (isShown) Show();
}

void ModelView::Show() {
    for (const Ref<GameObject>& part : parts) GameObject::DestroyImmediately(part);
    for (const Ref<MeshView>& mesh : meshes) {
        // The view on this object outlives the change, so its mesh is taken away here; `AddMesh`
        // fills the same view again.
        if (mesh) mesh->SetMesh(nullptr);
    }
    parts.clear();
    meshes.clear();
    if (model.empty()) return;
    const std::shared_ptr<const Model> shown = WorldKit::Models().Find(model);
    if (!shown) return;
    AddMesh(object(), hasParts ? shown->body : shown->whole);
    if (hasParts) ShowParts(*shown);
    // An animator here or above may still hold the old parts, which are gone.
    if (const Ref<Animator> animator = object().GetComponentInParent<Animator>()) animator->ForgetParts();
}

void ModelView::ShowParts(const Model& shown) {
    for (const ModelPart& part : shown.parts) {
        // The number of a carrier is an index into the parts made so far, so a carrier must come
        // before what it carries. A negative one means this object.
        const Ref<GameObject> carrier = part.carrier < 0 ? Ref<GameObject>(object()) : parts[size_t(part.carrier)];
        const Ref<GameObject> made = GameObject::Create(part.name, carrier);
        made->transform.SetLocalPosition(shown.PlaceOnCarrier(part));
        parts.push_back(made);
        AddMesh(*made, part.mesh).isModelPart = true;
    }
}

MeshView& ModelView::AddMesh(GameObject& carrier, std::shared_ptr<const Mesh> mesh) {
    const Ref<MeshView> view = carrier.GetOrAddComponent<MeshView>();
    view->SetMesh(std::move(mesh));
    view->ShareMaterial(material);
    view->standsStill = standsStill;
    meshes.push_back(view);
    return *view;
}

void ModelView::SetGrey(bool isGrey) {
    material->grey = isGrey ? 1 : 0;
}

void ModelView::SetColor(Color color) {
    material->color = color;
    // Any alpha below 1 makes the material transparent, and a later colour with alpha 1 undoes
    // that.
    material->isTransparent = color.a < 1;
}

Bounds ModelView::WorldBounds() const {
    Bounds all;
    for (const Ref<MeshView>& mesh : meshes) {
        if (mesh && mesh->mesh()) all.Add(mesh->WorldBounds());
    }
    return all;
}

}  // namespace harvale
