#pragma once
/// What the game asks of the barn, beyond opening it (PanelNames.h).

#include "core/ports/Port.h"

namespace harvale {

struct BarnPort {
    /// Opens the barn and shows the animals of that shed. `shedId` is an `AnimalShed::id`.
    Port<void(int shedId)> showShed{"showShed"};
};

inline BarnPort barnPort;

}  // namespace harvale
