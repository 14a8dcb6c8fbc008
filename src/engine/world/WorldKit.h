#pragma once
/// The models and surfaces that all scenes share.

#include "engine/draw/ModelLibrary.h"

namespace harvale {

class Picture;

class WorldKit {
public:
    /// Read at the first use.
    static ModelLibrary& Models();
    /// `assets/surfaces/NAME.png`, which repeats itself on all sides. Null, with a line in the log, when there is none.
    static std::shared_ptr<const Picture> Surface(const std::string& name);
    /// Before the graphics device goes.
    static void Free();
};

}  // namespace harvale
