#pragma once
/// Prizes and times of fishing tournaments, worked out from what the server says.

#include <string>
#include <vector>

#include "engine/text/DateTime.h"
#include "server/records/Fishing.h"
#include "server/records/Settings.h"

namespace harvale {

/// The prize of each rank, from percent of the pool.
std::vector<float> CalculatePrize(const std::vector<int>& winnings, float pool);
/// What is left for the players.
float NetPool(const Tournament& tournament);

/// "2d 14h 51m"; under a minute, and when it is over, still a word.
std::string TimeLeftText(double minutes);
/// When the present day or week of a leaderboard ends; `now` for a type without periods.
DateTime PeriodEnd(const std::string& type, DateTime now);

enum class TournamentPhase { UPCOMING, RUNNING, ENDED };
TournamentPhase PhaseOf(const TournamentList& tournament, DateTime now);
bool HasEnded(const std::string& endAt, DateTime now);
/// Entries are sold until an hour before the end.
bool IsEntryOpen(const Tournament& tournament, DateTime now);

}  // namespace harvale
