#include "core/effects/LightIntensityFade.h"

#include "engine/base/Clock.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(LightIntensityFade, Component, duration, delay, finalIntensity, autodestruct)

void LightIntensityFade::OnCreate() {
    baseIntensity = GetComponent<SunLight>()->intensity;
}

void LightIntensityFade::OnEnable() {
    p_lifetime = 0;
    p_delay = delay;
    if (delay > 0) GetComponent<SunLight>()->SetEnabled(false);
}

void LightIntensityFade::OnFrame() {
    const Ref<SunLight> light = GetComponent<SunLight>();
    if (p_delay > 0) {
        p_delay -= Clock::Get().FrameSeconds();
        if (p_delay <= 0) light->SetEnabled(true);
    } else if (p_lifetime < duration) {
        light->intensity = Lerp(baseIntensity, finalIntensity, p_lifetime / duration);
        p_lifetime += Clock::Get().FrameSeconds();
        if (p_lifetime >= duration) light->intensity = finalIntensity;
    } else if (autodestruct) {
        GameObject::Destroy(object());
    }
}

}  // namespace harvale
