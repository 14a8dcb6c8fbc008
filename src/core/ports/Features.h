#pragma once
/// Smaller questions to single features.

#include <string>

#include "core/ports/Port.h"

namespace harvale {

struct AppUpdateData;

struct AppUpdatePort {
    /// Whether this version of the game may still be used.
    Port<void(const AppUpdateData&)> checkForAppUpdate{"checkForAppUpdate"};
};

struct LakePort {
    /// The name for the notice that fishing is switched off.
    Port<void(const std::string& featureName)> nameFishingFeature{"nameFishingFeature"};
};

inline AppUpdatePort appUpdatePort;
inline LakePort lakePort;

}  // namespace harvale
