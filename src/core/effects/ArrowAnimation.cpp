#include "core/effects/ArrowAnimation.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ArrowAnimation, Component, target, speed, normalizeDirection)

}  // namespace harvale
