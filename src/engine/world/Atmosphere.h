#pragma once
/// The air of a scene: where things begin to fade into the haze, how far from the middle they still cast shadows, and
/// where the sun stands. A scene without one has the air of the farm; one that is seen from further away needs more of
/// the first two, one that is seen from the other side another sun:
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
    Vec3 toSun = WorldLight().toSun;  ///< of any length
    float footLight = WorldLight().footLight;

    /// The same light in the present scene's air.
    static WorldLight Fill(WorldLight light);
};

}  // namespace harvale
