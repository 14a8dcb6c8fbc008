#include "engine/world/Atmosphere.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(Atmosphere, Component, haze, hazeStart, hazeEnd, shadowReach, toSun, footLight)

namespace {

/// Those that are on; the last one counts.
std::vector<const Atmosphere*>& Known() {
    static std::vector<const Atmosphere*> known;
    return known;
}

}  // namespace

void Atmosphere::OnEnable() {
    Known().push_back(this);
}
void Atmosphere::OnDisable() {
    std::erase(Known(), this);
}

WorldLight Atmosphere::Fill(WorldLight light) {
    if (Known().empty()) return light;
    const Atmosphere& air = *Known().back();
    light.haze = air.haze;
    light.hazeStart = air.hazeStart;
    light.hazeEnd = air.hazeEnd;
    light.shadowReach = air.shadowReach;
    light.toSun = glm::normalize(air.toSun);
    light.footLight = air.footLight;
    return light;
}

}  // namespace harvale
