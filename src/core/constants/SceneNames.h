#pragma once
/// Scenes that are loaded by their names.

#include <string>

#include "engine/base/ProcessValue.h"

namespace harvale {

struct GameSceneConst {
    static constexpr const char* Game_SCENE = "GameScene";  ///< the farm
};

/// The scene that is loaded when the player goes to the farm. If the game is started directly in the scene of another
/// farm, it is that one.
inline ProcessValue<std::string> farmScene{GameSceneConst::Game_SCENE};

struct FisihingSignPanelConst {
    static constexpr const char* FISHING_SCENE = "Fishing2D";
};

struct SeedingGameSignPanelConst {
    static constexpr const char* SEEDING_SCENE = "Seeding_minigame";
};

struct WhackamoleSceneConst {
    static constexpr const char* WHACK_A_MOLE_SCENE = "Whackamole_minigame";
};

}  // namespace harvale
