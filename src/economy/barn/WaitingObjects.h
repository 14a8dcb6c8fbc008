#pragma once
/// What waits for the farmer on the own farm. The barn, the task list and the reminders all ask this.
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

/// Fields and trees first, then producers, then sheds with hungry animals at home: those on the meadow eat there, and
/// superheroes with their egg. What the farmer has been told to do no longer waits.
std::vector<WaitingObject> FindWaiting();

}  // namespace harvale
