#pragma once
/// The air of a scene: where things begin to fade into the haze, and how far from the middle they still cast shadows. A
/// scene without one has the air of the farm; one that is seen from further away needs more of both:
///
///     "Atmosphere": {"hazeStart": 200, "hazeEnd": 400, "shadowReach": 90}

#include "engine/draw/WorldLight.h"
#include "engine/scene/GameObject.h"

namespace harvale {

class Atmosphere : public Component {
    HARVALE_COMPONENT(Atmosphere)
public:
    // See WorldLight.h.
    Color haze = WorldLight().haze;
    float hazeStart = WorldLight().hazeStart, hazeEnd = WorldLight().hazeEnd;
    float shadowReach = WorldLight().shadowReach;

    /// The same light in the present scene's air.
    static WorldLight Fill(WorldLight light);

protected:
    void OnEnable() override;
    void OnDisable() override;
};

}  // namespace harvale
