#pragma once
/// What the prompts at the farm's entry ask of features above them. Each plugs itself in when it starts; until then
/// nothing happens.

#include <functional>

#include "engine/base/ProcessValue.h"

namespace harvale {

struct PromptPorts {
    /// The player is asked for the farm's name, or it is not known yet whether that is needed. It goes first.
    std::function<bool()> isFarmNameWanted = [] { return false; };
    /// Brings that dialog back, when it is still wanted.
    std::function<void()> reopenFarmName = [] {};

    /// The profile, where two-factor sign-in is switched on.
    std::function<void()> openTwoFactorSetup = [] {};
    /// From the lobby, when the player is there.
    std::function<void()> enterFarm = [] {};
    /// The player stays after all: the lobby, if it was open, and the bottom bar show again.
    std::function<void()> returnToGame = [] {};

    // What follows when nothing more is asked
    std::function<void()> openSharedJob = [] {};  ///< the one that a link names, if it names one
    std::function<void()> startIntro = [] {};     ///< shows new players round
};

inline ProcessValue<PromptPorts> promptPorts;

}  // namespace harvale
