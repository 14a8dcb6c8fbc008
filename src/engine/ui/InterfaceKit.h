#pragma once
/// The fonts, icons and styles that all interface elements share.

#include "engine/paint/PaintKit.h"

namespace harvale {

class InterfaceKit {
public:
    /// Made at the first use.
    static PaintKit& Get();
    /// Call it before the graphics device is destroyed. `Get` then makes a new kit.
    static void Free();
};

}  // namespace harvale
