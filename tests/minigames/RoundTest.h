#pragma once
/// A mini-game that is played in rounds, from its own scene.

#include "engine/scene/World.h"
#include "minigames/LastBlow.h"
#include "server/HV_Requests.h"
#include "server/records/MiniGames.h"

namespace harvale {

struct RoundGame {
    std::string scene;
    std::string ui;  ///< what all addresses of its elements begin with: "UiManager."
    std::string startBtn, display, clock, pauseBtn, pausePanel;
};
inline const RoundGame seedDrop{"Seeding_minigame", "SG_UiHandler.", "startBtn",      "gameProcessUi",
                                "timerTxt",         "pauseBtn",      "gamePausePanel"};
inline const RoundGame whackAMole{"Whackamole_minigame", "UiManager.",  "playButton", "scoreAndTime",
                                  "timerText",           "pauseButton", "pausePanel"};

/// One way for a round to end.
struct RoundEnd {
    const char* what;
    std::function<void()> end;
    std::string result, leaveBtn;  ///< addresses of the result, and of the button that leaves it
    std::string answer = "{}";     ///< the server's answer to the score report; "" drops the request
};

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
    void ExpectNoBlowReaches(const std::vector<RoundEnd>& ends, const std::string& report) {
        int rounds = 0;
        for (const RoundEnd& now : ends) {
            SCOPED_TRACE(now.what);
            StartRound();
            host.server.ClearFaults();
            now.answer.empty() ? host.server.Drop(report) : host.server.Answer(report, now.answer);
            now.end();
            HammerOn(host, now.result);
            EXPECT_EQ(Sent("initScore"), ++rounds);
            host.Advance(200ms);
            host.Tap(now.leaveBtn);
            host.Advance(500ms);
        }
    }
    int Sent(const std::string& end) const { return host.server.CountRequests("*" + end); }
    /// Returns the player's row on a leaderboard of the server: his best round.
    MiniGameLeaderBoard BestRound(Task<ResponseOf<MiniGameLeaderboardData>> board) {
        MiniGameLeaderBoard best;
        const auto read = [&]() -> Task<> {
            const auto reply = co_await board;
            for (const MiniGameLeaderBoard& row : reply.result->leaderboard) {
                if (row.member_id == reply.result->topScore.member_id) best = row;
            }
        };
        harvale::Run(read());
        host.Advance(100ms);
        return best;
    }

    static constexpr const char* questPart = R"({"isQuest": true, "quest": {"win": true, "reward": "a"}})";
    static constexpr const char* registerRun = "POST api/v1/game/initScore";
    RoundGame game;
    TestHost host{{.hasSession = true}};
};

}  // namespace harvale
