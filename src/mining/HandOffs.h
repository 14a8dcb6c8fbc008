#pragma once
/// Data that the farm and the scenes of mini-games pass to each other. Set the data, then load the other scene. It uses
/// a `HandOff` only once, and only within 30 s:
///
///     HandOffs::AddTask(true, jobId, hours, reward);    // the farm
///     if (HandOffs::task->IsFresh()) ...                // the lake, when it begins

#include "engine/base/Clock.h"
#include "engine/base/ProcessValue.h"

namespace harvale {

/// Base of such data: remembers when they were set.
struct HandOff {
    double givenAt = 0;  ///< in game time; 0 = never

    static constexpr double FRESH_SECONDS = 30;
    bool IsFresh() const { return givenAt != 0 && Clock::Get().GameSeconds() - givenAt < FRESH_SECONDS; }
};

/// A stage of a mining that the player unlocks by fishing.
struct FishingTask : HandOff {
    bool isSelfTask = false;  ///< stage of the player's own mining; otherwise a job for another player
    int jobId = 0;
    double time = 0;    ///< hours for which the stage keeps the miner busy
    double reward = 0;  ///< in HVX
};

/// Set when the player returns to the farm from a finished round for such a stage.
struct FishingReturn : HandOff {
    bool isSuccess = false;
};

struct HandOffs {
    static inline ProcessValue<FishingTask> task;
    static inline ProcessValue<FishingReturn> returnFromTask;
    /// True when the player goes to the lake to win a part of a seasonal quest.
    static inline ProcessValue<bool> isQuestMiniGame{false};

    static void AddTask(bool isSelfTask, int jobId, double time, double reward) {
        task = {{Clock::Get().GameSeconds()}, isSelfTask, jobId, time, reward};
    }
    static void SetReturnFromTask(bool isSuccess) { returnFromTask = {{Clock::Get().GameSeconds()}, isSuccess}; }
};

}  // namespace harvale
