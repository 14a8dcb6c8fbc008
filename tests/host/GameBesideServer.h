#pragma once
/// Runs the game and a server of its own in one program:
///
///     GameBesideServer game(Harvale());  // the server runs
///     game.KeepSession();
///     game.Start();
///     game.program->Step(1.0 / 60);
///
/// Time passes only with the game's frames, also for the server.

#include <memory>

#include "engine/host/Program.h"
#include "engine/storage/SettingsStore.h"
#include "host/TemporaryFolder.h"
#include "localserver/LocalServer.h"

namespace harvale {

class GameBesideServer {
public:
    explicit GameBesideServer(GameSetup setup, localserver::Options serverOptions = localserver::Options::ForTests());

    /// Signs in the owner of the server's farm before the game starts, as after an earlier visit.
    void KeepSession();
    /// Marks the farm's intro and all tours that open by themselves as seen.
    void MarkToursSeen();

    /// Starts the game at its first scene, or starts it anew. Throws an exception with the reason when it can't start.
    void Start(SDL_Window* window = nullptr);

    TemporaryFolder folder;
    localserver::LocalServer server;
    StartOptions options;
    std::unique_ptr<Program> program;

private:
    SettingsStore Settings() const { return SettingsStore(folder.path, setup.secretSettings); }

    GameSetup setup;
};

}  // namespace harvale
