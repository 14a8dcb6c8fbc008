#include "minigames/fishing/TournamentRules.h"

#include "core/HV_Timer.h"
#include "engine/text/Text.h"

namespace harvale {

std::vector<float> CalculatePrize(const std::vector<int>& winnings, float pool) {
    std::vector<float> prizes;
    for (const int percent : winnings) prizes.push_back(float(percent) * pool / 100);
    return prizes;
}

float NetPool(const Tournament& tournament) {
    return tournament.pool * (1 - tournament.houseCut / 100);
}

std::string TimeLeftText(double minutes) {
    return minutes < 1 ? "< 1m" : HV_Timer::GetLongTimeInTextFromMin(std::trunc(minutes));
}

DateTime PeriodEnd(const std::string& type, DateTime now) {
    if (EqualsIgnoreCase(type, "weekly")) return now.StartOfDay().AddDays(7 - now.Weekday());
    if (EqualsIgnoreCase(type, "daily")) return now.StartOfDay().AddDays(1);
    return now;
}

TournamentPhase PhaseOf(const TournamentList& tournament, DateTime now) {
    const bool hasEnded = !tournament.endAt.empty() && HasEnded(tournament.endAt, now);
    if (tournament.completed || hasEnded) return TournamentPhase::ENDED;
    return DateTime::Parse(tournament.startAt) > now ? TournamentPhase::UPCOMING : TournamentPhase::RUNNING;
}

bool HasEnded(const std::string& endAt, DateTime now) {
    return DateTime::Parse(endAt) <= now;
}

bool IsEntryOpen(const Tournament& tournament, DateTime now) {
    return now.AddHours(1) <= DateTime::Parse(tournament.endAt);
}

}  // namespace harvale
