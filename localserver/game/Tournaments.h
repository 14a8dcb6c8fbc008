#pragma once
/// Tournaments of the mini-games. Each score belongs to a daily, weekly or private one. They follow a fixed calendar
/// and pay out when they end.

#include <string_view>

#include "localserver/game/Call.h"

namespace localserver::games {

/// The id of a tournament's present round, by its key in data/games.json.
int64_t RunningTournament(const World& world, std::string_view key);

/// The reason why a score can't count for this tournament; "" when it can.
std::string WhatForbidsScore(Call& call, int64_t tournament);
/// Keeps a score only if it is the player's best in this tournament.
void KeepScore(Call& call, int64_t tournament, int64_t score, int64_t seconds);

}  // namespace localserver::games
