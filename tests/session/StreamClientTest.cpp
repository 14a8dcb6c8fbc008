#include "session/StreamClient.h"

#include "core/ports/ShownFarm.h"
#include "session/Balance.h"
#include "session/MyFundsData.h"
#include "session/SessionTest.h"

namespace harvale {
namespace {

using testing::SizeIs;
using namespace std::chrono_literals;

class StreamClientTest : public SessionTest {
protected:
    void EnterWithStreams() {
        EnterFarm();
        ASSERT_TRUE(Comes([this] { return server.WaitForStreams(2, 0ms); }));
    }
    /// Plays until `condition` holds, for at most 500 frames. These run in real time, as the streams do.
    template <class Condition>
    bool Comes(Condition condition) {
        for (int i = 0; i < 500 && !condition(); ++i) {
            program->Frame();
            std::this_thread::sleep_for(10ms);
        }
        return condition();
    }
    /// Returns how often the game has tried to open a stream, refused tries included.
    int Tries() {
        const auto requests = server.Requests();
        return int(std::count_if(requests.begin(), requests.end(), [](const auto& request) {
            return request.path.find("ranger/private") != std::string::npos;
        }));
    }
};

TEST_F(StreamClientTest, MoneyFromTheFundsPageIsInTheFundsAtOnce) {
    EnterWithStreams();
    const double before = MyFundsData::instance()->GetPortfolio();
    server.SetBalance("hvx", 100000);
    ASSERT_TRUE(Comes([] { return catalogue()->GetAvailableBal("hvx") == 100000; }));
    EXPECT_EQ(MyFundsData::instance()->GetFundsAssetData("hvx")->balance, 100000);
    EXPECT_GT(MyFundsData::instance()->GetPortfolio(), before + 1000);
}

TEST_F(StreamClientTest, ALateListBringsBackNoOlderBalance) {
    EnterWithStreams();
    const double tokens = catalogue()->GetAvailableBal("hvx");
    server.Hold("*/asset_balances");
    harvale::Run(loader()->ReloadAssetsBalance());
    ASSERT_TRUE(server.WaitForHeld("*/asset_balances"));
    server.SetBalance("water", 4321);
    ASSERT_TRUE(Comes([] { return catalogue()->GetAvailableBal("water") == 4321; }));
    catalogue()->updateAssetBalance("hvx", tokens + 1, 0);
    server.Release("*/asset_balances");
    ASSERT_TRUE(Comes([&] { return catalogue()->GetAvailableBal("hvx") == tokens; })) << "the list is there";
    EXPECT_EQ(catalogue()->GetAvailableBal("water"), 4321);
}

TEST_F(StreamClientTest, ABrokenStreamComesBack) {
    EnterWithStreams();
    server.BreakStreams();
    ASSERT_TRUE(Comes([this] { return server.WaitForStreams(2, 0ms); }));
    server.SetBalance("water", 4321);
    EXPECT_TRUE(Comes([] { return catalogue()->GetAvailableBal("water") == 4321; }));
}

TEST_F(StreamClientTest, ARefusedStreamIsTriedLessAndLess) {
    server.Fail("api/v2/ranger/private", 503, 0);
    EnterFarm();
    // Returns the game seconds until both streams have been tried again. They are a little too many: a refusal takes
    // real time to arrive, while the game's time runs on.
    const auto wait = [this] {
        const int tries = Tries();
        double seconds = 0;
        for (; Tries() < tries + 2 && seconds < 100; seconds += 0.1) {
            Advance(0.1);
            std::this_thread::sleep_for(2ms);
        }
        return seconds;
    };
    ASSERT_TRUE(Comes([this] { return Tries() >= 2; }));
    for (const double expected : {1, 2, 4, 8, 16, 30, 30}) {
        const double seconds = wait();
        EXPECT_GT(seconds, expected * 0.8 - 0.5);
        EXPECT_LT(seconds, expected * 1.2 + 10);
    }
    server.ClearFaults();
    EXPECT_LT(wait(), 30 * 1.2 + 10);
    EXPECT_TRUE(server.WaitForStreams(2));
}

TEST_F(StreamClientTest, NothingOutlivesTheScene) {
    EnterWithStreams();
    World::Get().LoadScene("SignIn");
    program->Frame();
    program->Frame();
    EXPECT_FALSE(MyFundsData::exists());
    server.SendPrices();
    server.SetBalance("water", 99);
    Advance(1);
    EXPECT_NE(catalogue()->GetAvailableBal("water"), 99);
}

TEST_F(StreamClientTest, BalancesReachTheNextFarmToo) {
    server.Fail("api/v2/ranger/private", 503, 0);
    EnterFarm();
    const double water = catalogue()->GetAvailableBal("water");
    for (const char* nothing :
         {"", "what?", "{}", "[]", R"({"success": true})", R"({"balance": {"currency": "", "balance": 5}})",
          R"({"balance": {"currency": "water", "balance": "much"}})", R"({"balance": 7})"}) {
        Balance::BalanceUpdate(nothing);
        EXPECT_EQ(catalogue()->GetAvailableBal("water"), water) << nothing;
    }
    shownFarm = FarmType::ROSE_FARM;
    Balance::BalanceUpdate(R"({"balance": {"currency": "water", "balance": 5, "locked": 1, "ba": ""}})");
    EXPECT_EQ(catalogue()->GetAvailableBal("water"), water) << "the practice farm has its own";
    shownFarm = FarmType::PLAYER_FARM;
    catalogue()->LoadData();
    EXPECT_EQ(catalogue()->GetTotalBal("water"), 6);
}

}  // namespace
}  // namespace harvale
