#pragma once
/// What a round of a mini-game counts for. Each score belongs to a tournament: the daily one, the weekly ones, and
/// those that players join with a code. They follow a fixed calendar and pay out when they end.

#include <string_view>

#include "localserver/game/Call.h"

namespace localserver::games {

/// The id of a tournament's present round, by its key in data/games.json.
int64_t RunningTournament(const World& world, std::string_view key);

/// What speaks against a score for that tournament; "" when nothing does.
std::string WhatForbidsScore(Call& call, int64_t tournament);
/// Only the player's best score of a tournament is kept.
void KeepScore(Call& call, int64_t tournament, int64_t score, int64_t seconds);

}  // namespace localserver::games
