#pragma once
/// The fonts, icons and styles that all interface elements share.

#include "engine/paint/PaintKit.h"

namespace harvale {

class InterfaceKit {
public:
    /// Made at the first use.
    static PaintKit& Get();
    /// Before the graphics device goes. It is made anew when somebody needs it again.
    static void Free();
};

}  // namespace harvale
