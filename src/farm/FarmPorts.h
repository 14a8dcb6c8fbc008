#pragma once
/// What the farm scene asks of features above it. Each plugs itself in when it starts; until then the answers are
/// quiet.

#include <functional>

#include "engine/base/ProcessValue.h"

namespace harvale {

struct FarmScenePorts {
    /// The guided tutorial plays on the practice farm and holds the camera and the player's hands.
    std::function<bool()> isTutorialRunning = [] { return false; };

    /// The player came by a link to a tournament or to the fishing game, which go before the farm.
    std::function<bool()> isGoingFishing = [] { return false; };
    /// The player looks at the lobby, behind which the own farm stands.
    std::function<bool()> isInLobby = [] { return false; };
    std::function<void()> hideFloatingPanels = [] {};
    /// The own farm stands, and it has a name.
    std::function<void()> startWeeds = [] {};

    /// The window, between full screen and its own size.
    std::function<void()> toggleFullScreen = [] {};
};

inline ProcessValue<FarmScenePorts> farmScenePorts;

}  // namespace harvale
