#pragma once
/// How many tasks of the tutorial the player has completed, as this device and the server know it. They can differ: the
/// device counts at once, the server when it has answered.

#include "engine/scene/Coroutine.h"

namespace harvale {

struct OnboardingLevel {
    static constexpr int complete = 5;

    static int OnDevice();
    static void SetOnDevice(int level);

    /// The level in the loaded settings. Without one, the tutorial counts as complete: the account is older than the
    /// tutorial.
    static int OnServer();
    /// Reports a level to the server. False when it refuses or doesn't reply.
    static Task<bool> ReportToServer(int level);
};

}  // namespace harvale
