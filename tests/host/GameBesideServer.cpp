#include "host/GameBesideServer.h"

#include "core/constants/StoredSettingsConst.h"
#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "server/Deployment.h"

namespace harvale {

GameBesideServer::GameBesideServer(GameSetup setup, localserver::Options serverOptions)
    : server(std::move(serverOptions)), setup(std::move(setup)) {
    server.Start();
    Deployment deployment = Deployment::OnOneServer(server.Url());
    deployment.publicKey = server.PublicKey();
    deployment.encryptDecryptPassword = server.PassPhrase();
    deployment.pushAppId = server.PushAppId();
    Deployment::Use(deployment);
    options.serverUrl = server.Url();
    options.dataFolder = folder.path;
    options.appVersion = "1.2.7";
    options.seed = 1;
}

void GameBesideServer::KeepSession() {
    SettingsStore settings = Settings();
    const localserver::Session session = server.OwnSession();
    settings.SetText(HVAucthenticatorConst::TOKEN_KEY, session.token);
    settings.SetText(HVAucthenticatorConst::UID_KEY, session.uid);
    settings.SetInteger(StoredSettingsConst::PLAYER_ID, int(session.playerId));
    settings.SetInteger(StoredSettingsConst::NUX_SCROLL, 1);
}

void GameBesideServer::MarkToursSeen() {
    using Key = StoredSettingsConst;
    SettingsStore settings = Settings();
    for (const char* lesson : Key::LESSONS_THAT_WAIT) settings.SetInteger(lesson, 1);
    settings.SetInteger(Key::JOB_BOARD_INTRO, 3);
    settings.SetInteger(CustomNotificationConst::NOTIFICATION_DISPLAY_COUNT + std::string("4"), 1);
}

void GameBesideServer::Start(SDL_Window* window) {
    options.startMilliseconds = server.Now() * 1000;
    program.reset();
    std::string problem;
    program = Program::Start(options, setup, window, problem);
    if (!program) throw std::runtime_error(problem);
    program->quickAnswer = std::chrono::hours(1);
    program->answersKeptBack = [this] { return server.RepliesHeldBack(); };
    World::Get().AddSystem(Moment::Input, [this, toldAt = server.Now()]() mutable {
        const int64_t now = Clock::Get().UnixSeconds();
        server.AdvanceTime(std::chrono::seconds(now - std::exchange(toldAt, now)));
    });
}

}  // namespace harvale
