#pragma once
/// How the server keeps the place of a farm object: {"x":12.5,"y":-3.25,"d":90}, where y is the world's z and d the
/// yaw.

#include <string>

#include "server/records/Farm.h"

namespace harvale {

struct PositionText {
    static std::string Write(float x, float z, float yaw);
    /// The form without a yaw, for objects that are moved all at once: {x:12.5,y:-3.25}
    static std::string WriteShifted(float x, float z);
    /// Reads both forms. Missing numbers are 0. If the text is no position near the farm, logs that and returns zeros.
    static Position Read(const std::string& text);
};

}  // namespace harvale
