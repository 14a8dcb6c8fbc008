#pragma once
/// The sun of a scene. A scene without one has the light of every morning; with several they add up, as for a flash.

#include "engine/scene/GameObject.h"

namespace harvale {

class SunLight : public Component {
    HARVALE_COMPONENT(SunLight)
public:
    float intensity = 1;  ///< switched off, the component leaves only the sky's light

    /// Of all suns together.
    static float Strength();

protected:
    void OnCreate() override;
    void OnDestroy() override;
};

}  // namespace harvale
