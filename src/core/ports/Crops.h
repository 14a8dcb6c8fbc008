#pragma once
/// What the game asks of fields and trees.

#include "core/ports/Port.h"

namespace harvale {

class GameObject;

struct CropsPort {
    /// Opens sowing for the first land crop on the farm, or the barn when it only holds land.
    Port<void()> growCrops{"growCrops"};
    /// The player holds seeds: a tap or drag on the farm is meant for them.
    Port<bool()> isSowing{"isSowing"};
    /// Opens the older way to sow over a field of the older farm.
    Port<void(GameObject& field)> chooseSeeds{"chooseSeeds"};
};

inline CropsPort cropsPort;

}  // namespace harvale
