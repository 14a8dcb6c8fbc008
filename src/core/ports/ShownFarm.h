#pragma once
/// Which farm the player sees. Much depends on it: the practice farm exists only on the device, and a visited farm
/// can't be changed.

#include "engine/base/ProcessValue.h"

namespace harvale {

enum class FarmType {
    PLAYER_FARM,
    COPLAYER_FARM,  ///< another player's farm, read-only
    ROSE_FARM,      ///< the practice farm of the tutorial
};

inline ProcessValue<FarmType> shownFarm{FarmType::PLAYER_FARM};

}  // namespace harvale
