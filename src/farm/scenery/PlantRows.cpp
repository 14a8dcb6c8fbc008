#include "farm/scenery/PlantRows.h"

#include <glm/gtc/matrix_transform.hpp>
#include <map>

#include "engine/world/ModelView.h"
#include "engine/world/WorldKit.h"

namespace harvale {
namespace {

constexpr float swayDegrees = 2;
/// Plants of one field are turned against each other, or they would look like a pattern.
constexpr float turnOfNext = 137.5F;

constexpr std::string_view wet = "Wet";

std::shared_ptr<Mesh> MakeRows(const Model& land, const Model& plant, float size) {
    const auto rows = std::make_shared<Mesh>();
    float turn = 0;
    for (const ModelPart& mark : land.parts) {
        if (!mark.name.starts_with("plant")) continue;
        const Mat4 place =
            glm::rotate(glm::translate(Mat4(1), mark.pivot), glm::radians(turn += turnOfNext), {0, 1, 0});
        rows->Append(*plant.whole, glm::scale(place, Vec3(size)));
    }
    return rows;
}

/// The mesh that all equal fields share. It is kept as long as one of them shows it.
std::shared_ptr<Mesh> FindRows(const std::string& land, const std::string& plant, float size) {
    static std::map<std::string, std::weak_ptr<Mesh>> known;
    std::weak_ptr<Mesh>& kept = known[fmt::format("{} {} {}", land, plant, size)];
    if (std::shared_ptr<Mesh> rows = kept.lock()) return rows;
    const auto soil = WorldKit::Models().Find(land), grown = WorldKit::Models().Find(plant);
    if (!soil || !grown) return nullptr;
    const std::shared_ptr<Mesh> made = MakeRows(*soil, *grown, size);
    kept = made;
    return made;
}

/// Finds the soil below the plants: the "Model" of the nearest object above that has one.
Ref<ModelView> SoilBelow(const GameObject& rows) {
    for (const GameObject* above = rows.parent(); above; above = above->parent()) {
        const Ref<GameObject> soil = above->Find("Model");
        if (const Ref<ModelView> view = soil ? soil->GetComponent<ModelView>() : Ref<ModelView>()) return view;
    }
    return {};
}

/// The name of the soil's model while it is dry.
std::string DryLand(const Ref<ModelView>& soil) {
    const std::string_view shown = soil ? std::string_view(soil->ModelName()) : std::string_view();
    return std::string(shown.substr(0, shown.size() - (shown.ends_with(wet) ? wet.size() : 0)));
}

std::shared_ptr<Material> Wind() {
    static std::weak_ptr<Material> known;
    if (std::shared_ptr<Material> wind = known.lock()) return wind;
    const auto made = std::make_shared<Material>(Material{.swayDegrees = swayDegrees});
    known = made;
    return made;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(PlantRows, Component, plant, size, standsOnWetSoil)
HARVALE_DEFINE_COMPONENT(ModelPartView, Component, model, part)

void PlantRows::OnCreate() {
    const Ref<MeshView> view = object().GetOrAddComponent<MeshView>();
    soil = SoilBelow(object());
    view->SetMesh(FindRows(DryLand(soil), plant, size));
    view->ShareMaterial(Wind());
    view->standsStill = true;
}

void PlantRows::OnEnable() {
    if (soil && standsOnWetSoil) soil->SetModel(fmt::format("{}{}", DryLand(soil), wet));
}

/// Dries the soil before the next stage of the plants shows.
void PlantRows::OnDisable() {
    if (soil && standsOnWetSoil) soil->SetModel(DryLand(soil));
}

void ModelPartView::OnCreate() {
    const std::shared_ptr<const Model> shown = WorldKit::Models().Find(model);
    const ModelPart* found = shown ? shown->FindPart(part) : nullptr;
    if (!found) return;
    const Ref<MeshView> view = object().GetOrAddComponent<MeshView>();
    view->SetMesh(found->mesh);
    view->standsStill = true;
    transform().SetLocalPosition(found->pivot);
}

}  // namespace harvale
