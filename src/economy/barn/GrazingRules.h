#pragma once
/// Rules for grazing: when an animal may go out, and what the player reads about it:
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

/// Days that an animal stays on the meadow, and days that it then has to rest in its shed.
struct GrazingDays {
    int out = 0, rest = 0;
};

struct GrazingState {
    bool isOut = false;
    std::optional<int> minutesSinceLastAction;  ///< since the animal left or came back; none if it has never left

    static GrazingState Of(const std::string& animalId);
};

struct GrazingView {
    std::string status;
    bool canGraze = false;
};

GrazingView ViewOf(const GrazingState& state, GrazingDays days);
/// Minutes until the animal comes back, or until one in the shed may graze again. 0 or less when that is due, and for
/// animals that have never left.
int GetPauseStatusChangeWaitTime(const GrazingState& state, GrazingDays days);
/// None for superheroes, trial animals and other assets that never graze.
Maybe<GrazingDays> GrazingDaysOf(const AssetDetails& animal);
/// Fee in HVX for sending out all animals of this kind that the player has.
Decimal GrazingFee(const AssetDetails& animal);

}  // namespace harvale
