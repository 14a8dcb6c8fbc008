#include "farm/scenery/Plants.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/Random.h"

namespace harvale {

namespace {

constexpr float pieceSide = 32;
/// Random places that are tried for each plant on average. After that, the land counts as full.
constexpr int triesForEach = 30;

/// True inside the drifts, where plants grow densely, and for 3 in 10 places between them.
bool GrowsThere(Vec2 place, Random& random) {
    const Vec4 drifts{0.55F, 0.31F, 0.47F, 0.37F};
    return PatchesAt(place, drifts) >= 0.25F || random.Range(0.0F, 1.0F) < 0.3F;
}

}  // namespace

Plants::Plants(const Landscape& land, const FindModel& findModel) {
    Random random(uint32_t(land.Plan().seed));
    for (const PlantedTree& tree : land.Plan().trees) {
        if (const auto model = findModel(tree.model)) Plant(land, *model, tree);
    }
    for (const Scattering& scattering : land.Plan().scattered) Scatter(land, scattering, findModel, random);
}

void Plants::Scatter(const Landscape& land, const Scattering& scattering, const FindModel& findModel, Random& random) {
    if (scattering.models.empty()) return;
    const float reach = land.Radius() + std::max(scattering.to, 0.0F);
    int left = scattering.count;
    for (int tries = scattering.count * triesForEach; left > 0 && tries > 0; --tries) {
        const Vec2 place = land.Middle() + Vec2(random.Range(-reach, reach), random.Range(-reach, reach));
        const float beyond = land.BeyondMeadows(place);
        if (beyond < scattering.from || beyond > scattering.to || !land.IsGrass(place, scattering.room)) continue;
        if (scattering.growsInDrifts && !GrowsThere(place, random)) continue;
        const std::string& name = scattering.models[random.IndexOf(scattering.models)];
        const PlantedTree plant{name, place, random.Range(scattering.smallest, scattering.largest),
                                random.Range(0.0F, 360.0F)};
        if (const auto model = findModel(name)) Plant(land, *model, plant);
        --left;
    }
}

void Plants::Plant(const Landscape& land, const Model& model, const PlantedTree& tree) {
    Mat4 place = glm::translate(Mat4(1), land.OnGround(tree.at));
    place = glm::scale(glm::rotate(place, glm::radians(tree.turn), Vec3(0, 1, 0)), Vec3(tree.size));
    const size_t piece = PieceAt(tree.at);
    Mesh& mesh = *meshes[piece];
    const size_t first = mesh.Indices().size();
    mesh.Append(*model.whole, place);
    planted.push_back({tree.at, piece, first, mesh.Indices().size() - first});
}

size_t Plants::PieceAt(Vec2 place) {
    const std::pair<int, int> key{int(std::floor(place.x / pieceSide)), int(std::floor(place.y / pieceSide))};
    const auto [piece, isNew] = pieces.try_emplace(key, meshes.size());
    if (isNew) meshes.push_back(std::make_shared<Mesh>());
    return piece->second;
}

void Plants::Clear(const Bounds& area) {
    std::erase_if(planted, [&](const Planted& plant) {
        const Vec2 place = plant.place;
        if (place.x < area.min.x || place.x > area.max.x || place.y < area.min.z || place.y > area.max.z) return false;
        // Sets the plant's indices to 0, instead of erasing them: empty faces aren't drawn, and `firstIndex` of all
        // other plants stays right.
        std::fill_n(meshes[plant.piece]->EditIndices().begin() + ptrdiff_t(plant.firstIndex), plant.indexCount, 0);
        return true;
    });
}

}  // namespace harvale
