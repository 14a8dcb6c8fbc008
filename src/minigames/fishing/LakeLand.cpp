#include "minigames/fishing/LakeLand.h"

#include "engine/base/Random.h"
#include "engine/draw/Palette.h"
#include "engine/world/MeshView.h"
#include "engine/world/WorldKit.h"
#include "farm/scenery/FacetedMesh.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(LakeLand, Component, seed, reach, shores, waterLevel, depth, back, meadowDepth, hills, plants,
                         clearings)

namespace {

constexpr float frontEdge = -100;   ///< z of the floor's edge near the camera
constexpr float shoreSlope = 26;    ///< width of the rise from the floor to a shore
constexpr float facetSide = 6.5F;   ///< size of the triangles
constexpr float shakeShare = 0.3F;  ///< random offset of the triangles' corners, as a share of their size

Color Shade(const char* middle, const char* light, const char* dark, Random& random) {
    const float share = random.Range(-0.3F, 0.35F);
    return Lerp(Palette::Get(middle), Palette::Get(share < 0 ? dark : light), std::abs(share));
}

/// Covers the area between `from` and `to` (x, z) with triangles. `height` gives the y of their corners, `paint` the
/// colour of each triangle.
template <class Height, class Paint>
void AddNet(FacetedMesh& mesh, Vec2 from, Vec2 to, float size, Random& random, Height height, Paint paint) {
    const int columns = int((to.x - from.x) / size) + 1, rows = int((to.y - from.y) / size) + 1;
    const Vec2 step((to.x - from.x) / float(columns), (to.y - from.y) / float(rows));
    std::vector<Vec3> corners;
    for (int row = 0; row <= rows; ++row) {
        for (int column = 0; column <= columns; ++column) {
            Vec2 place = from + step * Vec2(column, row);
            if (column > 0 && column < columns) place.x += random.Range(-shakeShare, shakeShare) * step.x;
            if (row > 0 && row < rows) place.y += random.Range(-shakeShare, shakeShare) * step.y;
            corners.emplace_back(place.x, height(place.x, place.y), place.y);
        }
    }
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            const size_t a = size_t(row * (columns + 1) + column), b = a + size_t(columns) + 1;
            mesh.Add(corners[a], corners[a + 1], corners[b], paint(random));
            mesh.Add(corners[a + 1], corners[b + 1], corners[b], paint(random));
        }
    }
}

/// An upright rectangle that faces the camera, with a gradient from `top` to `low`.
std::shared_ptr<Mesh> Wall(Vec2 left, Vec2 right, float z, Color top, Color low) {
    const uint32_t normal = PackNormal({0, 0, -1});
    const auto corner = [&](float x, float y, Color color) { return MeshVertex{{x, y, z}, normal, PackColor(color)}; };
    return std::make_shared<Mesh>(std::vector<MeshVertex>{corner(left.x, right.y, top), corner(right.x, right.y, top),
                                                          corner(left.x, left.y, low), corner(right.x, left.y, low)},
                                  std::vector<uint32_t>{0, 1, 2, 1, 3, 2}, Mesh::Shading::Smooth);
}

}  // namespace

void LakeLand::OnCreate() {
    Random random{uint32_t(seed)};
    FacetedMesh floor(64), meadow(64);
    AddFloor(floor, random);
    AddMeadow(meadow, random);
    Show(floor);
    Show(meadow);
    ShowWater();
    for (const ShorePlants& row : plants) Plant(row, random);
}

void LakeLand::Show(FacetedMesh& mesh) {
    for (const std::shared_ptr<Mesh>& piece : mesh.TakePieces()) {
        const Ref<MeshView> view = object().AddComponent<MeshView>();
        view->SetMesh(piece);
        view->standsStill = true;
        view->castsShadow = false;
    }
}

float LakeLand::FloorAt(float x, float z) const {
    const float toShore = std::min(x - shores.x, shores.y - x);
    const float rise = 1 - SmoothStep01(toShore / shoreSlope);
    const float waves = 0.9F * std::sin(x * 0.13F) + 0.7F * std::sin(x * 0.31F + z * 0.2F);
    return waterLevel - depth * (1 - rise) + waves * (1 - rise) + rise * 0.6F;
}

void LakeLand::AddFloor(FacetedMesh& mesh, Random& random) const {
    AddNet(
        mesh, {reach.x, frontEdge}, {reach.y, back}, facetSide, random,
        [this](float x, float z) { return FloorAt(x, z); },
        [](Random& chance) { return Shade("sand", "cream", "path", chance); });
}

float LakeLand::MeadowAt(float x, float z) const {
    const float far = SmoothStep01((z - back - 60) / (meadowDepth - 60));
    const float waves = 0.5F + 0.3F * std::sin(x * 0.035F + 1) + 0.2F * std::sin(x * 0.083F);
    return waterLevel + 0.5F + (z - back) * 0.012F + far * hills * waves;
}

void LakeLand::AddMeadow(FacetedMesh& mesh, Random& random) const {
    // The camera sees further to both sides in the distance: the meadow has to be wider than the lake.
    const float wider = meadowDepth * 0.4F;
    AddNet(
        mesh, {reach.x - wider, back}, {reach.y + wider, back + meadowDepth}, facetSide * 1.4F, random,
        [this](float x, float z) { return MeadowAt(x, z); },
        [](Random& chance) { return Shade("grass", "grassLight", "grassDark", chance); });
}

void LakeLand::ShowWater() {
    const Ref<MeshView> view = object().AddComponent<MeshView>();
    view->SetMesh(Wall({reach.x, waterLevel - depth - 4}, {reach.y, waterLevel + 0.1F}, back - 0.2F,
                       Lerp(Palette::Get("water"), Palette::Get("foam"), 0.25F), Palette::Get("waterDeep")));
    view->castsShadow = view->receivesShadow = false;
    view->OwnMaterial().isLit = false;
}

bool LakeLand::IsClearing(float x, float z) const {
    return std::any_of(clearings.begin(), clearings.end(),
                       [&](Vec3 clearing) { return glm::distance(Vec2(x, z), Vec2(clearing)) < clearing.z; });
}

void LakeLand::Plant(const ShorePlants& row, Random& random) {
    if (row.models.empty()) return;
    const float length = reach.y - reach.x + meadowDepth * 0.3F;
    for (int i = 0; i < row.count; ++i) {
        const std::string& name = row.models[random.IndexOf(row.models)];
        const std::shared_ptr<const Model> model = WorldKit::Models().Find(name);
        if (!model) continue;
        const float x = reach.x - meadowDepth * 0.15F + length * (float(i) + random.Range(0.F, 1.F)) / float(row.count);
        const float z = back + random.Range(row.from, row.to);
        if (IsClearing(x, z)) continue;
        const Ref<GameObject> plant = GameObject::Create(name, object());
        plant->transform.SetLocalPosition({x, MeadowAt(x, z), z});
        plant->transform.SetLocalRotation(EulerRotation({0, random.Range(0.F, 360.F), 0}));
        plant->transform.SetLocalScale(random.Range(row.smallest, row.largest));
        const Ref<MeshView> view = plant->AddComponent<MeshView>();
        view->SetMesh(model->whole);
        view->standsStill = true;
    }
}

}  // namespace harvale
