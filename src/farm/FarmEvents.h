#pragma once
/// Events about the objects of the farm, for the features that depend on them.

#include "engine/base/Event.h"
#include "engine/base/ProcessValue.h"
#include "session/AssetInfo.h"

namespace harvale {

struct FarmEvents {
    // Raised once the server has stored a placed object or unit, or deleted one that goes back to the barn.
    Event<const AssetInfo&> onObjectPlaced, onObjectSentBack;
};

inline ProcessValue<FarmEvents> farmEvents;

}  // namespace harvale
