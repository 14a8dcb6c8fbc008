#pragma once
/// Which farm the player sees. The farm scene sets it; services below ask, because the practice farm lives on the
/// device and a visited farm cannot be changed.

#include "engine/base/ProcessValue.h"

namespace harvale {

enum class FarmType {
    PLAYER_FARM,
    COPLAYER_FARM,  ///< another player's farm, read-only
    ROSE_FARM,      ///< the practice farm of the tutorial
};

inline ProcessValue<FarmType> shownFarm{FarmType::PLAYER_FARM};

}  // namespace harvale
