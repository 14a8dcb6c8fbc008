#pragma once
/// Scenes that are loaded by their names.

namespace harvale {

struct GameSceneConst {
    static constexpr const char* Game_SCENE = "GameScene";  ///< the farm
};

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
