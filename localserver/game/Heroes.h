#pragma once
/// What superheroes do for the farm. Their powers work while they aren't paused, the hero has a room, and the house was
/// fed within a day.

#include <string_view>

#include "localserver/game/Player.h"

namespace localserver {

/// What a hero adds to power, water and harvest: 0.15 is 15 % more.
constexpr double morePower = 0.15, moreWater = 0.1, moreHarvest = 0.1;

bool HasPower(const World& world, const Player& player, std::string_view hero);
/// False when the player would give away superheroes who have a room or an egg.
bool MayLeave(const Player& player, const Amounts& given);
constexpr const char* staysHere = "They have a room or an egg, and stay with you.";
/// The seconds since that moment during which the hero's power worked.
int64_t PoweredSeconds(const World& world, const Player& player, std::string_view hero, int64_t since);

}  // namespace localserver
