#pragma once
/// When a player who comes every day is asked for a rating.

#include "engine/text/DateTime.h"

namespace harvale {

struct RateUsConfig;

/// Days in a row on which the farm was opened, today included. `lastVisit` is the earliest date if there was none.
int CountVisit(int counter, DateTime lastVisit, DateTime today);
/// True if the player's last rating and his last "later" are long enough ago. The earliest date stands for never.
bool MayAskAgain(DateTime rated, DateTime later, DateTime today, const RateUsConfig& rules);

}  // namespace harvale
