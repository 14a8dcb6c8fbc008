// A new player's first week, from the sign-up to the seventh evening; and the same when the network is bad.

#include "onboarding/TutorialTest.h"
#include "stories/Farmer.h"

namespace harvale {
namespace {

using localserver::Fault;

class WeekTest : public TutorialTest {
protected:
    void MoveIn(const char* time) {
        host = std::make_unique<TestHost>(TestHost::Options{.time = time});
        farmer = std::make_unique<Farmer>(*host);
        SignUp();
        LearnFromRose();
        SettleIn();
        host->SetSetting("WeedRemovalOnboarding", 1);  // skips the tour about weeds, which has its own test
        farmer->TapAndWait("Lobby.farmNowButton");
    }
    void LearnFromRose() {
        ArriveAtRose();
        host->Tap("text:Visit Rose");
        for (int gift = 0; gift < 4; ++gift) {
            PlayUntil("OnboardingSuccessScreen.taskRewardPanelHolder");
            host->Advance(6s);
            host->Tap("OnboardingSuccessScreen.taskRewardPanelHolder");
            host->Advance(1s);
        }
        LeaveRose();
    }
    void Invest() {
        farmer->Order("pages/funds", "coin-usdt", 200);
        farmer->Order("pages/funds", "coin-hvx", 2000);
        farmer->Order("pages/store-packs/1", "pack-1", 1);
        farmer->Order("pages/store", "store-cos", 100);
        for (const char* asset : {"egg", "milk", "water"}) {
            farmer->Order(fmt::format("pages/exchange/{}hvx", asset), fmt::format("buy-{}hvx", asset), 200);
        }
        Check("bought");
        for (const char* asset : {"oclt", "oclt", "sw", "ocl"}) farmer->Place(asset);
        Check("placed");
    }
    void LiveADay(int day) {
        SCOPED_TRACE(fmt::format("day {}", day));
        farmer->FeedSheds();
        Check("fed");
        farmer->TendFields();
        Check("sown");
        farmer->Collect("sw");
        Check("drawn from the well");
        if (day > 1) farmer->GrindCorn();
        farmer->CraftBreakfast();
        if (day > 1) farmer->CollectTokens();
        farmer->MineToken("egg");
        Check("ground, crafted and mined");
        farmer->SpinWheel();
        Check("spun the wheel");
        farmer->Fish();
        farmer->Order("pages/exchange/egghvx", "sell-egghvx", 1);
        Check("sold an egg");
        farmer->Sleep(24h);
    }
    void Check(const char* what) { EXPECT_EQ(farmer->WrongBalances(), "") << what; }

    std::unique_ptr<Farmer> farmer;
};

TEST_F(WeekTest, EverythingThatIsShownIsInTheBooks) {
    MoveIn("2026-12-29 08:00:00");  // the week contains New Year and a Sunday
    Invest();
    for (int day = 1; day <= 7; ++day) LiveADay(day);
}

TEST_F(WeekTest, NothingIsLostOrDoubledWhenOneAnswerInTwentyFails) {
    MoveIn("2026-03-27 08:00:00");  // the week contains a new month and the change to summer time
    Invest();
    const std::string refusal = R"({"success": false, "isLoggedIn": true, "statusMessage": "Please try again."})";
    const std::string all = "*api/v1/game/*";
    host->server.AddFault({.path = all, .kind = Fault::Kind::Drop, .times = 0, .rarity = 67});
    host->server.AddFault({.path = all, .kind = Fault::Kind::BrokenJson, .times = 0, .rarity = 71});
    host->server.AddFault({.path = all, .kind = Fault::Kind::Delay, .times = 0, .milliseconds = 1000, .rarity = 79});
    host->server.AddFault(
        {.path = all, .kind = Fault::Kind::Body, .times = 0, .status = 200, .body = refusal, .rarity = 83});
    for (int day = 1; day <= 7; ++day) LiveADay(day);
}

}  // namespace
}  // namespace harvale
