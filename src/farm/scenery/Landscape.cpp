#include "farm/scenery/Landscape.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace harvale {

namespace {

/// Distance between the corners of paths and shores.
constexpr float stepAlongPath = 1.4F, stepAlongShore = 1.1F;
/// Distance from the edge of a meadow to where hills have their full height.
constexpr float foothills = 55;

/// A random number from 0 to 1, always the same one for the same `x` and `z`.
float ChanceAt(int x, int z) {
    uint32_t bits = uint32_t(x) * 0x9E3779B1U ^ uint32_t(z) * 0x85EBCA77U;
    bits = (bits ^ bits >> 15) * 0xC2B2AE3DU;
    return float((bits ^ bits >> 13) & 0xFFFF) / 0xFFFF;
}

/// Smooth noise from 0 to 1, with waves about 1 unit long.
float Waves(Vec2 place) {
    const Vec2 low = glm::floor(place);
    const int x = int(low.x), z = int(low.y);
    const float s = SmoothStep01(place.x - low.x), t = SmoothStep01(place.y - low.y);
    return Lerp(Lerp(ChanceAt(x, z), ChanceAt(x + 1, z), s), Lerp(ChanceAt(x, z + 1), ChanceAt(x + 1, z + 1), s), t);
}

}  // namespace

float PatchesAt(Vec2 place, Vec4 waves) {
    return std::sin(waves.x * place.x + 1.7F * std::sin(waves.y * place.y)) *
           std::sin(waves.z * place.y + 1.3F * std::sin(waves.w * place.x));
}

Landscape::Landscape(LandscapePlan made) : plan(std::move(made)) {
    for (const Path& path : plan.paths) paths.emplace_back(path.points, false, stepAlongPath);
    for (const Lake& lake : plan.lakes) shores.emplace_back(lake.shore, true, stepAlongShore);
    if (plan.meadows.empty()) return;
    Vec2 low = plan.meadows[0].middle, high = low;
    for (const Meadow& meadow : plan.meadows) {
        low = glm::min(low, meadow.middle - meadow.radius);
        high = glm::max(high, meadow.middle + meadow.radius);
    }
    middle = (low + high) / 2.0F;
    for (const Meadow& meadow : plan.meadows) {
        radius = std::max(radius, glm::distance(middle, meadow.middle) + meadow.radius);
    }
}

float Landscape::BeyondMeadows(Vec2 place) const {
    float beyond = std::numeric_limits<float>::infinity();
    for (const Meadow& meadow : plan.meadows) {
        beyond = std::min(beyond, glm::distance(place, meadow.middle) - meadow.radius);
    }
    return beyond;
}

float Landscape::HeightAt(Vec2 place) const {
    const float beyond = BeyondMeadows(place);
    if (beyond <= 0) return 0;
    const float shape = 0.85F * Waves(place / 48.0F) + 0.15F * Waves(place / 17.0F);
    return plan.hills * SmoothStep01(beyond / foothills) * (0.1F + shape * shape);
}

bool Landscape::IsGrass(Vec2 place, float room) const {
    for (size_t i = 0; i < paths.size(); ++i) {
        if (paths[i].DistanceTo(place) < plan.paths[i].width / 2 + room) return false;
    }
    for (size_t i = 0; i < shores.size(); ++i) {
        if (shores[i].Encloses(place) || shores[i].DistanceTo(place) < plan.lakes[i].beach + room) return false;
    }
    return true;
}

}  // namespace harvale
