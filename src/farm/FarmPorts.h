#pragma once
/// What the farm scene asks of features above it. Each plugs itself in when it starts; until then the answers are quiet.

#include <functional>

#include "engine/base/ProcessValue.h"

namespace harvale {

struct FarmPorts {
    /// The guided tutorial plays on the practice farm and holds the camera and the player's hands.
    std::function<bool()> isTutorialRunning = [] { return false; };
};

inline ProcessValue<FarmPorts> farmPorts;

}  // namespace harvale
