#include "app/Game.h"

#include "analytics/Components.h"
#include "core/Components.h"
#include "core/constants/StoredSettingsConst.h"
#include "crops_animals/Components.h"
#include "economy/Components.h"
#include "farm/Components.h"
#include "hud/Components.h"
#include "lobby/Components.h"
#include "minigames/Components.h"
#include "mining/Components.h"
#include "notify_analytics/Components.h"
#include "onboarding/Components.h"
#include "production/Components.h"
#include "server/Components.h"
#include "session/Components.h"
#include "session/Connections.h"
#include "superhero/Components.h"

namespace harvale {
namespace {

/// Features that others build on come first.
constexpr struct {
    void (*registerComponents)();
    void (*connect)();
} features[] = {
    {RegisterAnalyticsComponents, ConnectAnalytics},
    {RegisterFarmComponents, ConnectFarm},
    {RegisterHudComponents, ConnectHud},
    {RegisterCropsAnimalsComponents, ConnectCropsAnimals},
    {RegisterProductionComponents, ConnectProduction},
    {RegisterEconomyComponents, ConnectEconomy},
    {RegisterMiningComponents, ConnectMining},
    {RegisterMiniGamesComponents, ConnectMiniGames},
    {RegisterSuperheroComponents, ConnectSuperhero},
    {RegisterLobbyFeaturesComponents, ConnectLobbyFeatures},
    {RegisterNoticesComponents, ConnectNotices},
    {RegisterOnboardingComponents, ConnectOnboarding},
};

}  // namespace

GameSetup Harvale() {
    GameSetup game;
    game.scenes = {"SignIn",    "Loading",          "GameScene",           "WorldMap",
                   "Fishing2D", "Seeding_minigame", "Whackamole_minigame", "OlderFarm"};
    game.secretSettings = {HVAucthenticatorConst::TOKEN_KEY};
    game.registerComponents = [] {
        RegisterCoreComponents();
        RegisterServerComponents();
        RegisterSessionComponents();
        for (const auto& feature : features) feature.registerComponents();
    };
    game.prepare = [](World&) {
        ConnectSession();
        for (const auto& feature : features) feature.connect();
    };
    return game;
}

}  // namespace harvale
