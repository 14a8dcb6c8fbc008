#pragma once
/// What the game asks of fields and trees.

#include "core/ports/Port.h"

namespace harvale {

class GameObject;

struct CropsPort {
    /// Opens the first field on the farm, as a tap on it does. If there is none, opens the barn if that has land.
    Port<void()> growCrops{"growCrops"};
    /// True while the player drags seeds or another tool over the farm.
    Port<bool()> isSowing{"isSowing"};
    /// For taps on the older farm: harvests a ripe field, and opens a panel for choosing seeds over an empty one.
    Port<void(GameObject& field)> chooseSeeds{"chooseSeeds"};
};

inline CropsPort cropsPort;

}  // namespace harvale
