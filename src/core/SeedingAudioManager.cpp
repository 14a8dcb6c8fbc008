#include "core/SeedingAudioManager.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SeedingAudioManager, Component, sounds)

}  // namespace harvale
