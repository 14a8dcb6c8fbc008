#pragma once
/// Finds the objects that wait for the farmer, on the player's own farm or the practice farm. Used by the barn, the
/// task list and the reminders.
///
///     for (const WaitingObject& waiting : FindWaiting()) {
///         if (waiting.waitsFor == WaitsFor::Harvest) Point(*waiting.object);
///     }

#include <vector>

#include "engine/scene/GameObject.h"

namespace harvale {

enum class WaitsFor { Seeds, Water, Harvest, Collecting, Feeding };

struct WaitingObject {
    Ref<GameObject> object;
    WaitsFor waitsFor = WaitsFor::Seeds;
};

/// Returns fields and trees first, then producers, then sheds with hungry animals. Animals on the meadow and
/// superheroes with an egg don't count: they need no feed at home. Leaves out objects to which the player has already
/// sent the farmer.
std::vector<WaitingObject> FindWaiting();

}  // namespace harvale
