#pragma once
/// Lets the light on its object change from its own strength to another one each time it is switched on: flashes,
/// dusk.

#include "engine/world/SunLight.h"

namespace harvale {

class LightIntensityFade : public Component {
    HARVALE_COMPONENT(LightIntensityFade)
public:
    float duration = 1;  ///< seconds
    float delay = 0;     ///< seconds during which the light is off
    float finalIntensity = 0;
    bool autodestruct = false;  ///< the object goes when the change is over

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;

private:
    float baseIntensity = 0;
    float p_lifetime = 0, p_delay = 0;  // seconds since the change began, and until it begins
};

}  // namespace harvale
