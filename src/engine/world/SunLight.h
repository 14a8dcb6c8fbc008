#pragma once
/// The sun of a scene. Without this component, a scene has the usual light. The light of several suns adds up, as for a
/// flash.

#include "engine/scene/GameObject.h"

namespace harvale {

class SunLight : public Component {
    HARVALE_COMPONENT(SunLight)
public:
    float intensity = 1;  ///< at 0, or with the component switched off, only the sky's light is left

    /// The intensity of all suns that are switched on, together; 1 in a scene without any `SunLight`.
    static float Strength();

protected:
    void OnCreate() override;
    void OnDestroy() override;
};

}  // namespace harvale
