#pragma once
/// What mining and the mini-games tell each other across scenes. Whoever hands something over calls the function here
/// and then loads the other scene, which takes only what is fresh, and only once:
///
///     HandOffs::AddTask(true, jobId, hours, reward);    // the farm
///     if (HandOffs::task->IsFresh()) ...                // the lake, when it begins

#include "engine/base/Clock.h"
#include "engine/base/ProcessValue.h"

namespace harvale {

/// Something that was handed over, and when.
struct HandOff {
    double givenAt = 0;  ///< in game time; 0 = never

    static constexpr double FRESH_SECONDS = 30;
    bool IsFresh() const { return givenAt != 0 && Clock::Get().GameSeconds() - givenAt < FRESH_SECONDS; }
};

/// A stage of a mining that the player fishes for.
struct FishingTask : HandOff {
    bool isSelfTask = false;  ///< of an own mining; otherwise a job for another player
    int jobId = 0;
    double time = 0;    ///< hours for which it keeps the miner busy
    double reward = 0;  ///< in HVX
};

/// The player comes back from such a stage.
struct FishingReturn : HandOff {
    bool isSuccess = false;
};

struct HandOffs {
    static inline ProcessValue<FishingTask> task;
    static inline ProcessValue<FishingReturn> returnFromTask;
    /// The player goes to the lake for a part of a seasonal quest.
    static inline ProcessValue<bool> isQuestMiniGame{false};

    static void AddTask(bool isSelfTask, int jobId, double time, double reward) {
        task = {{Clock::Get().GameSeconds()}, isSelfTask, jobId, time, reward};
    }
    static void SetReturnFromTask(bool isSuccess) { returnFromTask = {{Clock::Get().GameSeconds()}, isSuccess}; }
};

}  // namespace harvale
