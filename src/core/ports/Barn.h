#pragma once
/// What the game asks of the barn, beyond opening it (PanelNames.h).

#include "core/ports/Port.h"

namespace harvale {

struct BarnPort {
    /// Opens it on the animals of that shed, an `AnimalShed::id`.
    Port<void(int shedId)> showShed{"showShed"};
};

inline BarnPort barnPort;

}  // namespace harvale
