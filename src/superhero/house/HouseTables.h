#pragma once
/// Level and number of rooms that the superhero house has for a number of units, from the server's settings.

#include "server/records/Settings.h"

namespace harvale {

/// Returns 0 if there are too few units for the first level.
int LevelOf(const SuperHeroConfig& rules, int units);
int RoomsOf(const SuperHeroConfig& rules, int units);
/// How many more units the next level takes; 0 if there is no next level.
int UnitsToNextLevel(const SuperHeroConfig& rules, int units);

}  // namespace harvale
