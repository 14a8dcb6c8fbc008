#pragma once
/// A mini-game that is played in rounds, from its own scene.

#include "engine/scene/World.h"
#include "host/TestHost.h"

namespace harvale {

struct RoundGame {
    std::string scene;
    std::string ui;  ///< address of its screens' component, with a point
    std::string startBtn, display, pauseBtn, pausePanel;
};
inline const RoundGame seedDrop{"Seeding_minigame", "SG_UiHandler.", "startBtn",
                                "gameProcessUi",    "pauseBtn",      "gamePausePanel"};
inline const RoundGame whackAMole{"Whackamole_minigame", "UiManager.",  "playButton",
                                  "scoreAndTime",        "pauseButton", "pausePanel"};

class RoundTest : public testing::Test {
protected:
    explicit RoundTest(RoundGame game) : game(std::move(game)) {}

    void EnterGame() {
        host.GoToFarm();
        World::Get().LoadScene(game.scene);
        host.UntilVisible(game.ui + game.startBtn);
        host.server.ForgetRequests();
    }
    void StartRound(const std::string& button) {
        host.UntilVisible(game.ui + button);
        host.Tap(game.ui + button);
        host.UntilVisible(game.ui + game.display);
    }
    void StartRound() { StartRound(game.startBtn); }
    int Sent(const std::string& end) const { return host.server.CountRequests("*" + end); }

    static constexpr const char* registerRun = "POST api/v1/game/initScore";
    RoundGame game;
    TestHost host{{.hasSession = true}};
};

}  // namespace harvale
