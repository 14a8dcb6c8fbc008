#include "FarmInWindow.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <chrono>
#include <filesystem>

#include "app/Game.h"
#include "core/constants/StoredSettingsConst.h"
#include "engine/draw/GraphicsDevice.h"
#include "farm/scene/FarmSetup.h"
#include "host/KnownPlayer.h"
#include "hud/Lobby.h"
#include "server/Deployment.h"
#include "session/LoadGameData.h"

namespace harvale {
namespace {

void MakeSettings(const std::string& folder, localserver::LocalServer& server) {
    std::filesystem::remove_all(folder);
    SettingsStore settings(folder, Harvale().secretSettings);
    KeepSession(settings, server);
    MarkToursSeen(settings);
    for (const char* tour : {StoredSettingsConst::HVX_MINING_ONBOARDING, StoredSettingsConst::ASSET_MINING_ONBOARDING})
        settings.SetInteger(tour, 1);
}

}  // namespace

FarmInWindow::FarmInWindow(const std::function<void(localserver::LocalServer&)>& prepare) {
    std::filesystem::current_path(HARVALE_FOLDER);
    server.Start();
    if (prepare) prepare(server);
    StartOptions options;
    options.serverUrl = server.Url();
    options.dataFolder = std::filesystem::temp_directory_path() / "harvale-bench";
    options.width = 1280;
    options.height = 720;
    MakeSettings(options.dataFolder, server);
    Deployment::Use(Deployment::OnOneServer(server.Url()));
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_Init(SDL_INIT_VIDEO);
    GraphicsDevice::PrepareWindow();
    SDL_Window* window = SDL_CreateWindow("Harvale", 0, 0, options.width, options.height, SDL_WINDOW_OPENGL);
    std::string problem;
    program = Program::Start(options, Harvale(), window, problem);
    if (!program) {
        fmt::print(stderr, "{}\n", problem);
        std::exit(1);
    }
    ComeToFarm();
    Lobby::instance()->GotoFarmFromLobby();
    Frames(360);
}

void FarmInWindow::ComeToFarm() {
    constexpr double barMs = 400 / 0.25, objectsMs = 1000, cropsMs = 3000;  // these waits are part of the game
    while (!LoadGameData::exists()) program->Frame();
    double loaded = 0;
    LoadGameData::instance()->onGameDataLoaded.Add([&loaded] { loaded = NowMs(); });
    for (double last = NowMs(); !FarmSetup::exists() || !FarmSetup::instance()->isFarmCropsLoaded;) {
        program->WaitForReplies(0.002);
        const double now = NowMs();
        program->Step((now - last) / 1000);
        last = now;
    }
    msUntilItStood = NowMs() - loaded - barMs - objectsMs - cropsMs;
}

void FarmInWindow::Frames(int count, double seconds) {
    for (; count > 0; --count) {
        program->WaitForReplies(0.002);
        program->Step(seconds);
    }
}

double FarmInWindow::LongestFrame() {
    double longest = 0;
    for (int i = 0; i < 60; ++i) {
        program->WaitForReplies(0.002);
        const double start = NowMs();
        program->Step(1.0 / 60);
        longest = std::max(longest, NowMs() - start);
    }
    return longest;
}

double FarmInWindow::NowMs() {
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

}  // namespace harvale
