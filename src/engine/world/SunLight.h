#pragma once
/// The sun of a scene. Without one it shines as on every morning.

#include "engine/scene/GameObject.h"

namespace harvale {

class SunLight : public Component {
    HARVALE_COMPONENT(SunLight)
public:
    float intensity = 1;  ///< switched off, the component leaves only the sky's light
};

}  // namespace harvale
