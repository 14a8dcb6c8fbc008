#include "app/Game.h"

#include "core/Components.h"
#include "farm/Components.h"
#include "server/Components.h"
#include "session/Components.h"
#include "session/Connections.h"

namespace harvale {

GameSetup Harvale() {
    GameSetup game;
    game.scenes = {"SignIn",    "Loading",          "GameScene",          "WorldMap",
                   "Fishing2D", "Seeding_minigame", "Whackamole_minigame"};
    game.registerComponents = [] {
        RegisterCoreComponents();
        RegisterServerComponents();
        RegisterSessionComponents();
        RegisterFarmComponents();
    };
    game.prepare = [](World&) { ConnectSession(); };
    return game;
}

}  // namespace harvale
