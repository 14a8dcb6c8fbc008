#pragma once
/// The game and a server of its own in one program:
///
///     GameBesideServer game(Harvale());  // the server runs
///     game.KeepSession();
///     game.Start();
///     game.program->Step(1.0 / 60);
///
/// Time only passes with the game's frames, for both.

#include <memory>

#include "engine/host/Program.h"
#include "engine/storage/SettingsStore.h"
#include "host/TemporaryFolder.h"
#include "localserver/LocalServer.h"

namespace harvale {

class GameBesideServer {
public:
    explicit GameBesideServer(GameSetup setup, localserver::Options serverOptions = localserver::Options::ForTests());

    /// The owner of the server's farm is signed in, as after an earlier visit.
    void KeepSession();
    /// He knows the game: neither the farm's intro nor the tours that open by themselves come up.
    void MarkToursSeen();

    /// From its first scene on, also once more. Throws a sentence when the game cannot start.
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
