/*
 * Starts the game beside its local server and steps it by hand, so that a benchmark decides when
 * time passes. The farm's constructor brings the game from its loading page to a settled farm;
 * only then do `Frames` and `LongestFrame` give useful results. Replies are awaited between the
 * steps.
 */
#include "FarmInWindow.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <chrono>
#include <filesystem>

#include "app/Game.h"
#include "engine/draw/GraphicsDevice.h"
#include "farm/scene/FarmSetup.h"
#include "hud/Lobby.h"
#include "session/LoadGameData.h"

namespace harvale {
namespace {

localserver::Options ServerOptions(const std::string& farm) {
    localserver::Options options = localserver::Options::ForTests(farm);
    options.recordsRequests = false;
    options.priceInterval = std::chrono::seconds(3);
    return options;
}

}  // namespace

MeasuredGame::MeasuredGame(const std::string& farm) : GameBesideServer(Harvale(), ServerOptions(farm)) {
    // Holds for the whole process: relative paths such as "scenes" now start here, so callers must
    // make their own paths absolute before this.
    std::filesystem::current_path(HARVALE_FOLDER);
    KeepSession();
    MarkToursSeen();
}

SDL_Window* MeasuredGame::UnseenWindow() const {
    // SDL picks its video driver in SDL_Init, so the hint must come first.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_Init(SDL_INIT_VIDEO);
    GraphicsDevice::PrepareWindow();
    return SDL_CreateWindow("Harvale", 0, 0, options.width, options.height, SDL_WINDOW_OPENGL);
}

double NowMs() {
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

FarmInWindow::FarmInWindow(const std::function<void(localserver::LocalServer&)>& prepare) {
    // Before the start, so that even the first replies are the changed ones.
    if (prepare) prepare(server);
    Start(UnseenWindow());
    ComeToFarm();
    Lobby::instance()->GotoFarmFromLobby();
    Frames(360);
}

void FarmInWindow::ComeToFarm() {
    constexpr double barMs = 400 / 0.25, objectsMs = 1000, cropsMs = 3000;  // the game's own waits, which don't count
    while (!LoadGameData::exists()) program->Frame();
    double loaded = 0;
    LoadGameData::instance()->onGameDataLoaded.Add([&loaded] { loaded = NowMs(); });
    for (double last = NowMs(); !FarmSetup::exists() || !FarmSetup::instance()->isFarmCropsLoaded;) {
        program->WaitForReplies(0.002);
        const double now = NowMs();
        // Steps by real time, unlike `Frames`, because the waits of 1600 + 1000 + 3000 ms are
        // subtracted from real time below.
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

}  // namespace harvale
