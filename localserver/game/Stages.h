#pragma once
/// The life of a mining: stage after stage is played by its owner or by a miner hired for it, then runs for some hours.
/// Players hire each other; neighbours take the public jobs that nobody else does.
///
/// A "mining" record is "active" while its next stage waits, "accepted" once somebody else plays for it, and
/// "in-progress" while the stage runs. A posted stage has a "job" record beside it: "open", "accepted", then
/// "completed" or "cancelled".

#include "localserver/game/Player.h"

namespace localserver::jobs {

constexpr int64_t secondsToPlay = 30 * oneMinute;  ///< until an accepted job without a report is open again

/// The asset's row in data/mining.json; null when it can't be mined.
const Json& Mineable(const std::string& asset);

bool IsLastStage(const Json& mining);
int64_t EndOf(const Json& mining);
/// Starts the next stage at this time.
void BeginStage(Json& mining, int64_t at);
/// Ends the mining, and puts the finished asset into the barn.
void Credit(Player& player, const Json& mining);

/// Posts the next stage as a job, whose fee has been paid. "_paid" counts the stages paid for but not begun.
Json Advertise(Player& owner, Json& mining, int64_t at);
/// Offers the job to others again.
void Reopen(Player& owner, Json& mining, Json& job, int64_t at);
/// Starts the stage of a job for which a miner has won the round.
void BeginHired(Player& owner, Json& mining, Json& job, int64_t at);

/// Marks the player's own miner as busy until that time.
void Occupy(Player& player, const std::string& until);
/// Sends the player's miner to work for another farm until that time. Then the player gets the fee, and his history an
/// entry.
void BeginWork(World& world, Player& worker, const Json& job, const std::string& until);

}  // namespace localserver::jobs
