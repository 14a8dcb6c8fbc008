#pragma once
/// Checks of the player's own farm and barn, for nudges and reminders.

#include "engine/scene/Ref.h"

namespace harvale {

class GameObject;

bool AreAnimalsHungry();
bool IsCropsGrowing();
/// The first field or tree in this state, or null.
Ref<GameObject> IsCropLandReadyForHarvest();
Ref<GameObject> IsCropLandEmpty();

/// True with at least 10 of one crop or fruit, enough for a mill.
bool IsCropsReadyForGrinding();
/// True with some feed of each kind, and also when there is nothing to grind.
bool IsFeedAvailable();
/// True when the seeds are enough to sow every field once more.
bool isSeedsAvailableForNextDay();

/// How many whole units of the asset are available.
int WholeAvailable(const char* assetId);

}  // namespace harvale
