#pragma once

#include "crops_animals/crops/CropRules.h"
#include "engine/base/ProcessValue.h"

namespace harvale {

/// The kind of seeds that the player carries over the farm; none while he carries none. Empty fields that he touches
/// are sown with them.
inline ProcessValue<Maybe<CropType>> seedInHand;

}  // namespace harvale
