#pragma once
/// Shows a model of `assets/models/models.json`: {"ModelView": {"model": "mill", "hasParts": true}}.
///
/// With parts, each part becomes an object below this one (or below the part that carries it), named as in the model's
/// sheet, so that animators and code find, turn and hide it. Marks in the sheet become empty objects. Without parts,
/// the model is one mesh.

#include "engine/world/MeshView.h"

namespace harvale {

struct Model;

class ModelView : public Component {
    HARVALE_COMPONENT(ModelView)
public:
    const std::string& ModelName() const { return model; }
    /// Shows another model instead of the present one. An unknown name is logged and shows nothing.
    void SetModel(std::string name);

    /// Both change all meshes of the model.
    void SetGrey(bool isGrey);
    void SetColor(Color color);
    /// A part of the model by its name; none when there is no such part.
    Ref<GameObject> Part(std::string_view name) const { return object().FindDescendant(name); }
    Bounds WorldBounds() const;

protected:
    void OnCreate() override;

private:
    void Show();
    void ShowParts(const Model& shown);
    MeshView& AddMesh(GameObject& carrier, std::shared_ptr<const Mesh> mesh);

    std::string model;
    bool hasParts = false;
    bool standsStill = false;
    float swayDegrees = 0;
    std::shared_ptr<Material> material = std::make_shared<Material>();
    bool isShown = false;
    std::vector<Ref<MeshView>> meshes;
    std::vector<Ref<GameObject>> parts;
};

}  // namespace harvale
