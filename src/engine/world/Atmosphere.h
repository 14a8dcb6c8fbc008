#pragma once
/// The air of a scene: where objects begin to fade into the haze, how far from the middle they cast shadows, and where
/// the sun stands. Without this component, a scene has the farm's air. A scene that is seen from further away needs
/// greater distances, and one that is seen from the other side another sun:
///
///     "Atmosphere": {"hazeStart": 200, "hazeEnd": 400, "shadowReach": 90, "toSun": [-0.46, 0.75, -0.48]}

#include "engine/draw/WorldLight.h"
#include "engine/scene/GameObject.h"

namespace harvale {

class Atmosphere : public Component {
    HARVALE_COMPONENT(Atmosphere)
public:
    using ListedAs = Atmosphere;

    // See WorldLight.h.
    Color haze = WorldLight().haze;
    float hazeStart = WorldLight().hazeStart, hazeEnd = WorldLight().hazeEnd;
    float shadowReach = WorldLight().shadowReach;
    Vec3 toSun = WorldLight().toSun;  ///< direction to the sun, of any length
    float footLight = WorldLight().footLight;

    /// Returns `light` with the air of the present scene, if that has its own.
    static WorldLight Fill(WorldLight light);
};

}  // namespace harvale
