#pragma once
/// Prizes and times of fishing tournaments, worked out from what the server says.

#include <string>
#include <vector>

#include "engine/text/DateTime.h"
#include "server/records/Fishing.h"
#include "server/records/Settings.h"

namespace harvale {

/// The prize of each rank. `winnings`: percentages of the pool.
std::vector<float> CalculatePrize(const std::vector<int>& winnings, float pool);
/// The prize pool after the operator's share is taken off.
float NetPool(const Tournament& tournament);

/// The time left, such as "2d 14h 51m"; "< 1m" in the last minute and after the end.
std::string TimeLeftText(double minutes);
/// End of the leaderboard's current day or week; `now` for any other type.
DateTime PeriodEnd(const std::string& type, DateTime now);

enum class TournamentPhase { UPCOMING, RUNNING, ENDED };
TournamentPhase PhaseOf(const TournamentList& tournament, DateTime now);
bool HasEnded(const std::string& endAt, DateTime now);
/// True until an hour before the tournament's end.
bool IsEntryOpen(const Tournament& tournament, DateTime now);

}  // namespace harvale
