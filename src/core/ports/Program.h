#pragma once
/// What the game asks of the program around it.

#include "core/ports/Port.h"

namespace harvale {

struct ProgramPort {
    /// Switches the window between full screen and its own size.
    Port<void()> toggleFullScreen{"toggleFullScreen"};
};

inline ProgramPort programPort;

}  // namespace harvale
