#pragma once
/// The player's requests about minings and jobs, for the mining panel, the station and the job board:
///
///     const Response reply = co_await Minings::Hire(mining, isPrivate, isForAll);
///     if (!reply.success) co_return ShowFailure(reply);
///
/// A request without a reply may have been carried out, and paid. The message says so, and minings and balances are
/// reloaded before anything else is sent: while that fails, the next request only tries the reload again.

#include "engine/scene/Coroutine.h"
#include "mining/RunningMining.h"
#include "server/Response.h"

namespace harvale {

struct MiningJobsData;
struct MiningJobsStatusData;

struct Minings {
    static Task<Response> ConvertExtract(std::string assetId, int count, double difficulty);
    /// Makes goods from what the barn holds, and turns them into HVX. `hvx`: what one of them gives.
    static Task<Response> OrderGoods(std::string assetId, int count, double hvx);
    static Task<Response> StartAsset(std::string assetId, double energy, double hvx, double time);
    static Task<Response> StartProAsset(std::string assetId, double hvx, bool isSuperhero);
    static Task<Response> Collect(RunningMining mining);

    // The next stage of an asset

    /// Starts a stage that the player plays himself. Call `GoToLake` next.
    static Task<ResponseOf<MiningJobsStatusData>> Play(RunningMining mining);
    static void GoToLake(const RunningMining& mining, const MiningJobsStatusData& stage);
    /// Posts the next stage, or all that are left, as paid jobs for other players.
    static Task<Response> Hire(RunningMining mining, bool isPrivate, bool isForAll);
    /// Withdraws a job that nobody has taken yet.
    static Task<Response> Cancel(RunningMining mining);

    // A job that another player has posted

    /// Takes the job. This costs nothing: after a lost reply, the player can simply try again.
    static Task<ResponseOf<MiningJobsData>> TakeJob(int jobId);
    static void GoToLake(int jobId, const MiningJobsData& job);
};

}  // namespace harvale
