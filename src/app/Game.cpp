#include "app/Game.h"

#include "core/Components.h"
#include "server/Components.h"
#include "session/Components.h"

namespace harvale {

GameSetup Harvale() {
    GameSetup game;
    game.scenes = {"SignIn", "Loading", "GameScene", "WorldMap", "Fishing2D", "Seeding_minigame", "Whackamole_minigame"};
    game.registerComponents = [] {
        RegisterCoreComponents();
        RegisterServerComponents();
        RegisterSessionComponents();
    };
    return game;
}

}  // namespace harvale
