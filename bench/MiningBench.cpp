// Opens the mining panel with 12 extracts, 24 goods, 40 assets and 20 minings, drawn in software, and tells how long the
// longest frame takes. The bar is 33 ms; the second opening makes no new cards.
//
//     ninja bench_mining && build/.../bench/bench_mining

#include <SDL2/SDL.h>

#include <algorithm>
#include <chrono>
#include <filesystem>

#include "app/Game.h"
#include "core/constants/StoredSettingsConst.h"
#include "engine/draw/GraphicsDevice.h"
#include "engine/host/Program.h"
#include "engine/scene/World.h"
#include "engine/storage/SettingsStore.h"
#include "hud/Lobby.h"
#include "localserver/LocalServer.h"
#include "mining/panel/MiningPanelUi.h"
#include "server/Deployment.h"

using namespace harvale;

namespace {

double NowMs() {
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

template <class Row>
void AnswerWith(localserver::LocalServer& server, const char* path, int count, Row row) {
    std::string rows;
    for (int i = 0; i < count; ++i) rows += (i > 0 ? "," : "") + row(i);
    server.AddFault({.path = path,
                     .kind = localserver::Fault::Kind::Body,
                     .times = 0,
                     .status = 200,
                     .body = R"({"success":true,"data":[)" + rows + "]}"});
}

void FillLists(localserver::LocalServer& server) {
    AnswerWith(server, "api/v1/game/config?data=hvx_mining", 24, [](int i) {
        return fmt::format(R"({{"assetId":"good{0}","assetName":"Good {0}","iconUrl":"model:eggBasket","hvxBase":1,)"
                           R"("hvxAmount":1.2,"bonusPercentage":20,"timeRequired":6,"requirements":{{"egg":{0}}}}})",
                           i + 1);
    });
    // The other 18 are pro assets.
    AnswerWith(server, "api/v1/game/config?data=asset_mining", 22, [](int i) {
        return fmt::format(R"({{"asset_id":"asset{0}","asset_name":"Asset {0}","icon_url":"model:well","details":)"
                           R"({{"stageTime":8,"stageFee":4,"mineTime":24}},"requirement_list":[{{"id":"hvx",)"
                           R"("required":40}}]}})",
                           i + 1);
    });
    AnswerWith(server, "*/hvx_minings", 20, [](int i) {
        return fmt::format(R"({{"id":{0},"assetId":"egg","amount":2,"status":"in-progress","type":"v1","count":{0},)"
                           R"("created_at":"2020-01-01 10:20:30","end_at":"2020-01-02 10:20:30"}})",
                           i + 1);
    });
}

}  // namespace

int main() {
    std::filesystem::current_path(HARVALE_FOLDER);
    const std::string folder = std::filesystem::temp_directory_path() / "harvale-mining-bench";
    std::filesystem::remove_all(folder);
    localserver::LocalServer server({.recordsRequests = false});
    server.Start();
    FillLists(server);
    {
        SettingsStore settings(folder);
        const auto session = server.OwnSession();
        settings.SetText("token", session.token);
        settings.SetText("uid", session.uid);
        settings.SetInteger("PlayerId", int(session.playerId));
        settings.SetInteger("NUXSCROLL", 1);
        settings.SetInteger(StoredSettingsConst::HVX_MINING_ONBOARDING, 1);
        settings.SetInteger(StoredSettingsConst::ASSET_MINING_ONBOARDING, 1);
    }
    Deployment::Use(Deployment::OnOneServer(server.Url()));
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_Init(SDL_INIT_VIDEO);
    GraphicsDevice::PrepareWindow();
    SDL_Window* window = SDL_CreateWindow("Mining", 0, 0, 1280, 720, SDL_WINDOW_OPENGL);
    StartOptions options;
    options.serverUrl = server.Url();
    options.dataFolder = folder;
    std::string problem;
    const auto program = Program::Start(options, Harvale(), window, problem);
    if (!program) return fmt::print(stderr, "{}\n", problem), 1;
    while (World::Get().ActiveScene() != "GameScene") program->Frame();
    Lobby::instance()->GotoFarmFromLobby();
    for (int i = 0; i < 360; ++i) program->Frame();

    const Ref<MiningPanelUi> panel = MiningPanelUi::instance();
    const auto cards = [&] { return panel->object().GetComponentsInChildren<Toggle>(true).size(); };
    const auto show = [&](const char* what, auto open) {
        open();
        double longest = 0;
        for (int i = 0; i < 60; ++i) {
            program->WaitForReplies(0.002);
            const double start = NowMs();
            program->Step(1.0 / 60);
            longest = std::max(longest, NowMs() - start);
        }
        fmt::print("{:<16} longest frame {:5.1f} ms, {} cards and switches\n", what, longest, cards());
    };
    for (const char* time : {"first", "second"}) {
        fmt::print("{} opening\n", time);
        show("HVX", [&] { panel->OpenHvxMining(); });
        show("assets", [&] { panel->OpenAssetMining(); });
        show("active minings", [&] { panel->OpenActiveMining(); });
        panel->Close();
        for (int i = 0; i < 60; ++i) program->Frame();
    }
    return 0;
}
