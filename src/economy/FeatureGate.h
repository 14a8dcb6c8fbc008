#pragma once

#include <string>

namespace harvale {

/// Whether the player can use a feature of `FeatureIdConst`. If not, a popup tells that it is paused.
bool IsFeatureOpen(const std::string& featureId);

}  // namespace harvale
