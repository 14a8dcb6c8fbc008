#pragma once
/// When an animal may go out to graze, and what the player reads about it:
///
///     const GrazingView view = ViewOf({.isOut = true, .minutesSinceLastAction = 90}, {.out = 3, .rest = 2});
///     view.status;      // "Animal is sent for grazing. It will return in 2 days 22 hrs"
///     view.canGraze;    // false: it is out

#include <optional>
#include <string>

#include "engine/text/Decimal.h"
#include "server/Maybe.h"
#include "session/AssetDetails.h"

namespace harvale {

/// How long one goes out, and how long it stays in its shed afterwards.
struct GrazingDays {
    int out = 0, rest = 0;
};

struct GrazingState {
    bool isOut = false;
    std::optional<int> minutesSinceLastAction;  ///< since it left or came back; none for one that never left

    static GrazingState Of(const std::string& animalId);
};

struct GrazingView {
    std::string status;
    bool canGraze = false;
};

GrazingView ViewOf(const GrazingState& state, GrazingDays days);
/// Minutes until it comes back, or may go again. 0 or less when that is due, and for one that never left.
int GetPauseStatusChangeWaitTime(const GrazingState& state, GrazingDays days);
/// None for heroes, trial animals and whatever else never grazes.
Maybe<GrazingDays> GrazingDaysOf(const AssetDetails& animal);
/// For all the player has of it, in HVX.
Decimal GrazingFee(const AssetDetails& animal);

}  // namespace harvale
