#include "engine/world/Atmosphere.h"

#include "engine/scene/World.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(Atmosphere, Component, haze, hazeStart, hazeEnd, shadowReach, toSun, footLight)

WorldLight Atmosphere::Fill(WorldLight light) {
    const Atmosphere* air = World::On<Atmosphere>().Last();
    if (!air) return light;
    light.haze = air->haze;
    light.hazeStart = air->hazeStart;
    light.hazeEnd = air->hazeEnd;
    light.shadowReach = air->shadowReach;
    light.toSun = glm::normalize(air->toSun);
    light.footLight = air->footLight;
    return light;
}

}  // namespace harvale
