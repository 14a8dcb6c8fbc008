#pragma once
/// Fades the light on its object from its own intensity to `finalIntensity` each time it is enabled, for flashes and
/// dusk.

#include "engine/world/SunLight.h"

namespace harvale {

class LightIntensityFade : public Component {
    HARVALE_COMPONENT(LightIntensityFade)
public:
    float duration = 1;  ///< seconds
    float delay = 0;     ///< seconds during which the light is off
    float finalIntensity = 0;
    bool autodestruct = false;  ///< destroys the object after the fade

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;

private:
    float baseIntensity = 0;
    float p_lifetime = 0, p_delay = 0;  // seconds since the fade began, and until it begins
};

}  // namespace harvale
