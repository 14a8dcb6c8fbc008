#pragma once
/// Features of which the rest of the game calls only one function.

#include <string>

#include "core/ports/Port.h"

namespace harvale {

struct AppUpdateData;

struct AppUpdatePort {
    /// Offers a newer version of the game, unless the player has put it off. He can't put off a required update.
    Port<void(const AppUpdateData&)> checkForAppUpdate{"checkForAppUpdate"};
};

struct LakePort {
    /// Sets the feature's name in the notice that fishing is switched off.
    Port<void(const std::string& featureName)> nameFishingFeature{"nameFishingFeature"};
};

inline AppUpdatePort appUpdatePort;
inline LakePort lakePort;

}  // namespace harvale
