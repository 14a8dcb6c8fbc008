#pragma once
/// Shares a job with friends: whoever opens the link finds it on his own job board.
///
///     Run(DynamicLinkCreator::CreateSharingLinkAsync(job.id, isPrivate));

#include "engine/scene/Coroutine.h"

namespace harvale {

struct DynamicLinkCreator {
    static Task<> CreateSharingLinkAsync(int jobId, bool isPrivate);
};

}  // namespace harvale
