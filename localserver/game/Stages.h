#pragma once
/// The life of a mining: stage after stage is played by its owner or by a miner hired for it, then runs for some hours.
/// Players hire each other; neighbours take what nobody else does.
///
/// A "mining" record is "active" while its next stage waits, "accepted" once somebody else plays for it, and
/// "in-progress" while the stage runs. A posted stage has a "job" record beside it: "open", "accepted", then
/// "completed" or "cancelled".

#include "localserver/game/Player.h"

namespace localserver::jobs {

constexpr int64_t secondsToPlay = 30 * oneMinute;  ///< then an accepted job without a report is open again

/// The asset's row in data/mining.json; null when it can't be mined.
const Json& Mineable(const std::string& asset);

bool IsLastStage(const Json& mining);
int64_t EndOf(const Json& mining);
/// The next stage runs from now on.
void BeginStage(Json& mining, int64_t at);
/// The finished asset comes to the barn.
void Credit(Player& player, const Json& mining);

/// The next stage looks for a miner, whose fee has been paid. "_paid" counts the stages that have one.
Json Advertise(Player& owner, Json& mining, int64_t at);
/// Nobody plays for it any more: others can take it again.
void Reopen(Player& owner, Json& mining, Json& job, int64_t at);
/// A miner has won the round for it; the stage runs.
void BeginHired(Player& owner, Json& mining, Json& job, int64_t at);

/// The player's own miner is away until then.
void Occupy(Player& player, const std::string& until);
/// The miner works for somebody until that time. Then the fee comes, and the history tells of it.
void BeginWork(World& world, Player& worker, const Json& job, const std::string& until);

}  // namespace localserver::jobs
