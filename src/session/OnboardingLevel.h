#pragma once
/// How many tasks of the tutorial the player has completed, as this device and the server know it. They can differ: the
/// device counts at once, the server when it has answered.

#include "engine/scene/Coroutine.h"

namespace harvale {

struct OnboardingLevel {
    static constexpr int complete = 5;

    static int OnDevice();
    static void SetOnDevice(int level);

    /// By the loader's settings. A player without the setting is older than the tutorial.
    static int OnServer();
    /// The server takes one level at a time. False when it refuses.
    static Task<bool> TellServer(int level);
};

}  // namespace harvale
