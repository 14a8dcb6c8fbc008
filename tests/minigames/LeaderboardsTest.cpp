// The lobby's leaderboards: four lists from three answers, each of which may come late or not at all.

#include <gmock/gmock.h>

#include "host/TestHost.h"

namespace harvale {
namespace {

const std::string panel = "MiniGamesLeaderboard.";
constexpr const char* askFishing = "GET api/v1/game/leaderboard*";
constexpr const char* askSeeds = "GET api/v1/game/sg/leaderboard*";
constexpr const char* askMoles = "GET api/v1/game/wam/leaderboard*";

class LeaderboardsTest : public testing::Test {
protected:
    LeaderboardsTest() {
        host.UntilVisible("Lobby.leaderBoardBtn");
        host.UntilGone("LoadGameData.bgImage");
        host.Advance(1s);
    }
    void Open() {
        host.Tap("Lobby.leaderBoardBtn");
        host.UntilVisible(panel + "baitFishing");
        host.Advance(1s);
    }
    void Close() {
        host.Tap(panel + "closeBtn");
        host.UntilGone(panel + "holder");
        host.Advance(500ms);
    }
    std::string Description(const std::string& game) { return host.Text(panel + game + "/Description"); }
    double Rows(const std::string& game) { return host.Read(panel + game + "/Rows/Content")["children"].AsNumber(); }
    TestHost host{{.hasSession = true}};
};

TEST_F(LeaderboardsTest, ListsMarkThePlayerAndNameEveryFarm) {
    host.server.Answer(askMoles, R"({"topScore": {"member_id": 5}, "leaderboard": [
        {"rank": 1, "member_id": 9, "score": 100, "farm_name": ""}, {"rank": 2, "member_id": 5, "score": 90, "farm_name": "Hill"}]})");
    host.server.Answer(askSeeds, R"({"leaderboard": []})");
    Open();
    EXPECT_EQ(Description("baitFishing"), "Here are the top scorers of the bait fishing mini game");
    host.Tap("text:Moles");
    host.Frames(2);
    const std::string rows = panel + "whackAMole/Rows/Content/";
    EXPECT_EQ(host.Text(rows + "0/FarmNameText"), "Harvale Farmer");
    EXPECT_FALSE(host.IsVisible(rows + "0/ActiveImagePanel"));
    EXPECT_EQ(host.Text(rows + "1/ScoreText"), "90");
    EXPECT_TRUE(host.IsVisible(rows + "1/ActiveImagePanel"));

    host.Tap("text:Seed drop");
    host.Frames(2);
    EXPECT_EQ(Description("seedDrop"), "No scores in the leaderboard Play now and get featured");
    host.Tap(panel + "seedDrop/PlayBtn");
    host.UntilScene("Seeding_minigame");
}

TEST_F(LeaderboardsTest, AnswersComeInAnyOrderAndOneThatFailsLeavesTheOthers) {
    host.server.Hold(askFishing);
    host.server.Drop(askSeeds);
    Open();
    EXPECT_GT(Rows("whackAMole"), 0);
    EXPECT_EQ(Rows("seedDrop"), 0);
    EXPECT_TRUE(host.IsVisible("PopupPanel.notificationMessageHolder"));
    host.Release(askFishing);
    host.Advance(100ms);
    EXPECT_GT(Rows("baitFishing"), 0);
    EXPECT_GT(Rows("speedFishing"), 0);

    const double moles = Rows("whackAMole");
    host.Tap("text:Moles");
    Close();
    host.server.Drop(askMoles);
    Open();
    EXPECT_EQ(Rows("whackAMole"), moles) << "those of the last visit stay";
    EXPECT_GT(Rows("seedDrop"), 0);
}

}  // namespace
}  // namespace harvale
