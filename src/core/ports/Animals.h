#pragma once
/// What the game asks of sheds and weeds.

#include "core/ports/Port.h"

namespace harvale {

struct AnimalsPort {
    /// Opens feeding for the first shed with hungry animals.
    Port<void()> feedAnimals{"feedAnimals"};
    /// The own farm stands, and it has a name.
    Port<void()> startWeeds{"startWeeds"};
};

inline AnimalsPort animalsPort;

}  // namespace harvale
