#pragma once
/// What the game asks of sheds and weeds.

#include "core/ports/Port.h"

namespace harvale {

struct AnimalsPort {
    /// Opens feeding for the first shed with hungry animals.
    Port<void()> feedAnimals{"feedAnimals"};
    /// Starts the weeds on the player's own farm. Call it once the farm is shown and has a name.
    Port<void()> startWeeds{"startWeeds"};
};

inline AnimalsPort animalsPort;

}  // namespace harvale
