#include "engine/world/SunLight.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SunLight, Component, intensity)

}  // namespace harvale
