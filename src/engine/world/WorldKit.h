#pragma once
/// The models that all scenes share.

#include "engine/draw/ModelLibrary.h"

namespace harvale {

class WorldKit {
public:
    /// Read at the first use.
    static ModelLibrary& Models();
    /// Before the graphics device goes.
    static void Free();
};

}  // namespace harvale
