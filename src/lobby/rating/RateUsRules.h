#pragma once
/// When a player who comes every day is asked for a rating.

#include "engine/text/DateTime.h"

namespace harvale {

struct RateUsConfig;

/// Days in a row on which the farm was opened, today included. `lastVisit` is the earliest date for none.
int CountVisit(int counter, DateTime lastVisit, DateTime today);
/// Whether a rating or a "later" is long enough ago. The rating counts first.
bool MayAskAgain(DateTime rated, DateTime later, DateTime today, const RateUsConfig& rules);

}  // namespace harvale
