#pragma once

#include "crops_animals/crops/CropRules.h"
#include "engine/base/ProcessValue.h"

namespace harvale {

/// The seeds that the player carries over the farm; none while he does not. Empty fields that he touches get them.
inline ProcessValue<Maybe<CropType>> seedInHand;

}  // namespace harvale
