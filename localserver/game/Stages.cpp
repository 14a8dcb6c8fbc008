/*
 * Moves minings from stage to stage as game time passes, and settles the jobs and wages that
 * belong to them. CatchUp drives this: NextEvent tells when a mining goes on by itself, and GoOn
 * carries that event out, again and again until the next one lies ahead or the mining is over.
 * Events are dated at the time they were due and not at the present, so a long absence plays out
 * in the right order. Mining and job records are changed in place and saved by the function that
 * changes them, except in BeginStage, which leaves saving to its caller.
 */
#include "localserver/game/Stages.h"

#include <optional>

#include "localserver/base/SeedData.h"
#include "localserver/game/CatchUp.h"

namespace localserver::jobs {
namespace {

constexpr int64_t secondsUntilHired = 10 * oneMinute;     ///< until a neighbour takes a public job
constexpr int64_t secondsUntilCredited = 15 * oneMinute;  ///< until a finished asset comes to the barn by itself

// A finished last stage turns into the asset. After any other, the mining waits for its next
// stage, which is posted at once if it has been paid for. The post is dated at the stage's end, so
// the wait for a neighbour runs from there.
void EndStage(Player& player, Json& mining) {
    if (IsLastStage(mining)) return Credit(player, mining);
    player.Save("mining", mining.Set("status", "active"));
    if (mining["_paid"].Integer() > 0) Advertise(player, mining, EndOf(mining));
}

/// The job's name on the board: farm and stage, as "SUNNY1-2". A farm that is not on the map yet has no code.
std::string JobCode(const Player& owner, int64_t stage) {
    const std::string farm = owner.Only("farm")["code"].Text();
    return farm.empty() ? "" : farm + "-" + std::to_string(stage);
}

/// When a mining goes on by itself; none while it waits for a player.
std::optional<int64_t> NextEvent(const Json& mining) {
    const int64_t since = GameTime::Read(mining["updated_at"].Text());
    // The status is tested before "isJob": a posted job that somebody has accepted would otherwise
    // count as one still waiting for a neighbour.
    if (mining["status"].Text() == "accepted") return since + secondsToPlay;
    if (mining["status"].Text() == "in-progress") {
        // A stage before the last ends on time, say at 12:00; the last one is credited only at
        // 12:15.
        return EndOf(mining) + (IsLastStage(mining) ? secondsUntilCredited : 0);
    }
    // A private job has no such event, since neighbours don't take it.
    if (mining["isJob"].Bool() && !mining["isPrivate"].Bool()) return since + secondsUntilHired;
    return std::nullopt;
}

/// Does what is due for a mining at this time. False when the mining is over.
bool GoOn(Player& player, Json& mining, int64_t at) {
    Json job = player.Find("job", mining["jobId"].Integer());
    if (mining["status"].Text() == "accepted") {
        // A job accepted at 9:00 without a report is open again from 9:30. If it is public, a
        // neighbour then takes it at 9:40.
        Reopen(player, mining, job, at);
    } else if (mining["isJob"].Bool()) {
        BeginHired(player, mining, job, at);
    } else {
        EndStage(player, mining);
        // Credit has removed the record of a last stage, so the caller must stop here. The local
        // copy still holds the stage numbers.
        return !IsLastStage(mining);
    }
    return true;
}

void PayWork(const World& world, Player& worker, const Json& work) {
    // "date" is the time when the work ends. The texts are compared as they stand, which needs a
    // time format that sorts in the order of time.
    if (work["date"].Text() > world.time.Text()) return;
    const double fee = work["stageFee"].Number();
    // The entry moves from "working" to "work". Without the removal, the next CatchUp would pay
    // the same fee again.
    worker.Remove("working", work["id"].Integer());
    worker.Add("work", work);
    worker.Give({{"hvx", fee}});
    worker.Count("total_jobs");
    worker.Count("total_earn", fee);
    worker.Reward("job", "hvx");
}

}  // namespace

const Json& Mineable(const std::string& asset) {
    return SeedData("mining")["mineable"].ItemWhere("asset_id", asset);
}

// "current_stage" goes up when a stage begins, so of three stages this is true from the start of
// the third.
bool IsLastStage(const Json& mining) {
    return mining["current_stage"].Integer() >= mining["total_stage"].Integer();
}

int64_t EndOf(const Json& mining) {
    return GameTime::Read(mining["end_at"].Text());
}

// Changes the record without saving it. Clearing "isJob" takes the stage off the board, so that
// NextEvent looks at its end alone.
void BeginStage(Json& mining, int64_t at) {
    mining.Set("status", "in-progress").Set("current_stage", mining["current_stage"].Integer() + 1);
    mining.Set("updated_at", GameTime::Write(at)).Set("isJob", false);
    mining.Set("end_at", GameTime::Write(at + mining["time_req_per_stage"].Integer() * oneHour));
}

void Credit(Player& player, const Json& mining) {
    const Json& amount = Mineable(mining["asset_id"].Text())["_amount"];
    player.Remove("mining", mining["id"].Integer());
    // One piece, unless the asset's row names another amount.
    player.Give({{mining["asset_id"].Text(), amount.IsNull() ? 1 : amount.Number()}});
}

Json Advertise(Player& owner, Json& mining, int64_t at) {
    const Json& details = Mineable(mining["asset_id"].Text())["details"];
    const std::string time = GameTime::Write(at);
    // The posted stage has not begun yet, so it is one above the current stage.
    const int64_t stage = mining["current_stage"].Integer() + 1;
    Json job = owner.Add("job", {{"createdAt", time},
                                 {"updatedAt", time},
                                 {"stageTime", details["stageTime"]},
                                 {"stageFee", details["stageFee"]},
                                 {"mineId", mining["id"]},
                                 {"currentStage", stage},
                                 {"status", "open"},
                                 {"jobCode", JobCode(owner, stage)},
                                 {"acceptedAt", ""},
                                 {"workerId", 0},
                                 {"_isPrivate", mining["isPrivate"]}});
    // The job is added first because the mining has to hold its id. "updated_at" starts the wait
    // after which a neighbour takes the job.
    owner.Save("mining", mining.Set("isJob", true).Set("jobId", job["id"]).Set("updated_at", time));
    return job;
}

// The new "updated_at" makes the neighbours' wait start again, and "isJob" stays set, so the stage
// remains posted.
void Reopen(Player& owner, Json& mining, Json& job, int64_t at) {
    const std::string time = GameTime::Write(at);
    owner.Save("job", job.Set("status", "open").Set("acceptedAt", "").Set("workerId", 0).Set("updatedAt", time));
    owner.Save("mining", mining.Set("status", "active").Set("updated_at", time));
}

void BeginHired(Player& owner, Json& mining, Json& job, int64_t at) {
    const std::string time = GameTime::Write(at);
    owner.Save("job", job.Set("status", "completed").Set("acceptedAt", time).Set("updatedAt", time));
    owner.Count("total_hire");
    // This is a statistic; the balance isn't touched, as the fee was paid before the job was
    // posted.
    owner.Count("total_spent", job["stageFee"].Number());
    owner.Add("hiring", {{"stageFee", job["stageFee"]},
                         {"mineId", mining["id"]},
                         {"date", time},
                         {"farmName", ""},
                         {"activity", mining["asset_id"]}});
    BeginStage(mining, at);
    // One paid stage is used up: 3 become 2, and EndStage posts the next while any are left. This
    // save also stores what BeginStage has changed.
    owner.Save("mining", mining.Set("_paid", mining["_paid"].Integer() - 1));
}

void Occupy(Player& player, const std::string& until) {
    Json miner = player.Only("miner");
    if (miner.IsNull()) miner = player.Add("miner", {{"endAt", ""}});
    player.Save("miner", miner.Set("endAt", until));
}

void BeginWork(World& world, Player& worker, const Json& job, const std::string& until) {
    Occupy(worker, until);
    // The fee is not given yet. "date" holds the end of the work, and PayWork pays once that has
    // passed.
    worker.Add("working", {{"stageFee", job["stageFee"]},
                           {"mineId", job["mineId"]},
                           {"date", until},
                           {"farmName", Player(world, job["player"].Integer()).Only("farm")["name"]},
                           {"activity", ""}});
}

void CatchUp(World& world, Player& player) {
    for (Json& mining : player.All("mining")) {
        bool isUnderWay = true;
        // The next event is read anew from the changed record each time. If a stage ends at 10:00
        // and the next is paid, a call at 10:05 posts the job and stops; a call at 10:30 also has
        // a neighbour begin it at 10:10.
        for (std::optional<int64_t> at = NextEvent(mining); isUnderWay && at && *at <= world.time.Now();
             at = NextEvent(mining)) {
            isUnderWay = GoOn(player, mining, *at);
        }
    }
    for (const Json& work : player.All("working")) PayWork(world, player, work);
}

}  // namespace localserver::jobs
