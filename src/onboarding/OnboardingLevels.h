#pragma once
/// Tells device, server and analytics that the player has completed a task.

#include "engine/base/ProcessValue.h"
#include "engine/scene/Coroutine.h"
#include "engine/text/DateTime.h"

namespace harvale {

class OnboardingLevels {
public:
    /// A visit begins with so many completed tasks.
    static void Begin(int level);

    /// True when the server knows it, or need not yet: of the last level it hears when the player claims his gifts.
    /// Levels that it has missed before are told first.
    static Task<bool> UpdatePlayerOnboardingLevel(int task);

private:
    static inline int onboardStartLevel = 0;
    static inline DateTime onboardLevelStartTime;
};

}  // namespace harvale
