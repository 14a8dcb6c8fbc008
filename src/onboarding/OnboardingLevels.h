#pragma once
/// Tells device, server and analytics that the player has completed a task.

#include "engine/base/ProcessValue.h"
#include "engine/scene/Coroutine.h"
#include "engine/text/DateTime.h"

namespace harvale {

class OnboardingLevels {
public:
    /// `level`: tasks that were completed before this visit.
    static void Begin(int level);

    /// Reports a completed task, and earlier ones that the server has missed. True when the server knows the task. Also
    /// true for the last one, which is sent only when the player claims his gifts.
    static Task<bool> UpdatePlayerOnboardingLevel(int task);

private:
    static inline int onboardStartLevel = 0;
    static inline DateTime onboardLevelStartTime;
};

}  // namespace harvale
