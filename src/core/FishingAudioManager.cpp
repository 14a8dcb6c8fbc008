#include "core/FishingAudioManager.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(FishingAudioManager, Component, sounds)

}  // namespace harvale
