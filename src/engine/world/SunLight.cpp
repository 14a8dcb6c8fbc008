#include "engine/world/SunLight.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SunLight, Component, intensity)

namespace {

std::vector<const SunLight*>& Suns() {
    static std::vector<const SunLight*> suns;
    return suns;
}

}  // namespace

void SunLight::OnCreate() {
    Suns().push_back(this);
}

void SunLight::OnDestroy() {
    std::erase(Suns(), this);
}

float SunLight::Strength() {
    if (Suns().empty()) return 1;
    float strength = 0;
    for (const SunLight* sun : Suns()) {
        if (sun->IsActiveAndEnabled()) strength += sun->intensity;
    }
    return strength;
}

}  // namespace harvale
