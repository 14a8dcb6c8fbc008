#pragma once
/// All that the player asks of his minings, for the panel and the station alike:
///
///     const Response reply = co_await Minings::Hire(mining, isPrivate, isForAll);
///     if (!reply.success) co_return ShowFailure(reply);
///
/// What gets no answer may have happened all the same, and been paid. The reply says so, and the minings and balances
/// come anew before anything else is sent: without a connection, the next request only asks for them again.

#include "engine/scene/Coroutine.h"
#include "mining/RunningMining.h"
#include "server/Response.h"

namespace harvale {

struct MiningJobsData;
struct MiningJobsStatusData;

struct Minings {
    static Task<Response> ConvertExtract(std::string assetId, int count, double difficulty);
    /// Goods that are made of what the barn holds; `hvx` is what one gives.
    static Task<Response> OrderGoods(std::string assetId, int count, double hvx);
    static Task<Response> StartAsset(std::string assetId, double energy, double hvx, double time);
    static Task<Response> StartProAsset(std::string assetId, double hvx, bool isSuperhero);
    static Task<Response> Collect(RunningMining mining);

    // The next stage of an asset

    /// The player goes to the lake for it, once `GoToLake` is called.
    static Task<ResponseOf<MiningJobsStatusData>> Play(RunningMining mining);
    static void GoToLake(const RunningMining& mining, const MiningJobsStatusData& stage);
    /// Others play it, or all that are left, for a fee.
    static Task<Response> Hire(RunningMining mining, bool isPrivate, bool isForAll);
    /// Nobody has taken the job yet, and nobody shall.
    static Task<Response> Cancel(RunningMining mining);

    // A job that another player has posted

    /// It costs nothing: when the answer gets lost, the player takes it again.
    static Task<ResponseOf<MiningJobsData>> TakeJob(int jobId);
    static void GoToLake(int jobId, const MiningJobsData& job);
};

}  // namespace harvale
