#pragma once
/// What happens to the objects of the farm, for the features that know more of them.

#include "engine/base/Event.h"
#include "engine/base/ProcessValue.h"
#include "session/AssetInfo.h"

namespace harvale {

struct FarmEvents {
    // The server has stored an object of that kind, or has taken it from the farm.
    Event<const AssetInfo&> onObjectPlaced, onObjectSentBack;
};

inline ProcessValue<FarmEvents> farmEvents;

}  // namespace harvale
