#pragma once
/// What the superhero house becomes with each further unit, by the server's settings.

#include "server/records/Settings.h"

namespace harvale {

/// 0 for fewer units than the first level takes.
int LevelOf(const SuperHeroConfig& rules, int units);
int RoomsOf(const SuperHeroConfig& rules, int units);
/// How many more lead to the next level; 0 when there is none.
int UnitsToNextLevel(const SuperHeroConfig& rules, int units);

}  // namespace harvale
