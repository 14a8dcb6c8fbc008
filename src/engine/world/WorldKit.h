#pragma once
/// The models and surfaces that all scenes share.

#include "engine/draw/ModelLibrary.h"

namespace harvale {

class Picture;

class WorldKit {
public:
    /// The models, read at the first call.
    static ModelLibrary& Models();
    /// The picture `assets/surfaces/NAME.png`, which repeats itself on all sides. Null, with a line in the log, when
    /// there is none.
    static std::shared_ptr<const Picture> Surface(const std::string& name);
    /// Frees the models and surfaces. Call it before the graphics device is destroyed.
    static void Free();
};

}  // namespace harvale
