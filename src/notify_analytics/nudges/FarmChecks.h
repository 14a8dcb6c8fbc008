#pragma once
/// What nudges ask about the own farm and the barn. Where something is not known yet, the answer leads to no nudge.

#include "engine/scene/Ref.h"

namespace harvale {

class GameObject;

bool AreAnimalsHungry();
bool IsCropsGrowing();
/// The first one; none when there is none.
Ref<GameObject> IsCropLandReadyForHarvest();
Ref<GameObject> IsCropLandEmpty();

/// Enough of one crop or fruit for a mill.
bool IsCropsReadyForGrinding();
/// Some feed of each kind, or nothing that could become feed.
bool IsFeedAvailable();
/// Every field can be sown once more.
bool isSeedsAvailableForNextDay();

/// Whole units in the barn.
int WholeAvailable(const char* assetId);

}  // namespace harvale
