#include "session/LoadGameData.h"

#include <ctime>

#include "core/ports/ShownFarm.h"
#include "engine/text/Text.h"
#include "host/ExpectedFault.h"
#include "server/records/Account.h"
#include "server/records/Animals.h"
#include "server/records/Crops.h"
#include "server/records/Farm.h"
#include "session/CraftableGoods.h"
#include "session/SessionTest.h"

namespace harvale {
namespace {

using testing::Contains;
using testing::EndsWith;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::SizeIs;

std::string Scene() {
    return World::Get().ActiveScene();
}

class LoadGameDataTest : public SessionTest {
protected:
    float Bar() { return Object("Filling").GetComponent<Image>()->FillAmount(); }
    /// Waits until the loading page offers to try again.
    void UntilFailed() {
        Until([&] { return IsShown("TryAgain"); });
        EXPECT_FALSE(IsShown("Progress"));
    }
};

TEST_F(LoadGameDataTest, EachStepWaitsForTheOneBefore) {
    // Holds back one reply of each step. Until it arrives, the page must not change, and nothing else may be requested.
    const struct {
        const char* held;
        size_t requests;
        const char* text;
        float bar;
    } steps[] = {
        {"*/feature_status", 1, "Loading game data..", 0},  {"*/launch", 3, "Loading game data..", 0},
        {"*/markets/tickers", 8, "Loading game data..", 0}, {"*/player/settings", 2, "Loading profile..", 0.1F},
        {"*/game/farm", 1, "Loading Farm..", 0.2F},         {"*/health_status", 4, "Loading Assets..", 0.3F},
        {"*/asset_balances", 3, "Loading Assets..", 0.4F},  {"*/feed_status", 3, "Loading Assets..", 0.5F},
    };
    for (const auto& step : steps) server.Hold(step.held);
    EnterLoading();
    for (const auto& step : steps) {
        SCOPED_TRACE(step.held);
        Until([&] { return server.WaitForHeld(step.held, 1, std::chrono::milliseconds(0)); });
        Advance(0.5);
        EXPECT_THAT(TakePaths(), SizeIs(step.requests));
        EXPECT_EQ(TextOf("LoadingText"), step.text);
        EXPECT_FLOAT_EQ(Bar(), step.bar);
        Release(step.held);
    }
    Until([] { return TextOf("LoadingText") == "Loading Resources.."; });
    EXPECT_TRUE(server.WaitForRequests("*/game/version"));
    EXPECT_THAT(TakePaths(), SizeIs(1));
}

TEST_F(LoadGameDataTest, TheFarmSceneComesWhenTheBarIsFull) {
    EnterLoading();
    int told = 0;
    loader()->onGameDataLoaded.Add([&] {
        ++told;
        EXPECT_EQ(Scene(), "Loading");
        EXPECT_FLOAT_EQ(Bar(), 0.6F);
        EXPECT_THAT(catalogue()->allAssets, Not(IsEmpty()));
    });
    const double loaded = Until([&] { return told > 0; });
    const double shown = Until([] { return Scene() == "GameScene"; });
    EXPECT_LE(loaded, 1.0 + 0.3) << "two pauses, and no time lost between the steps";
    EXPECT_GT(shown, 1.59);
    EXPECT_LE(shown, 1.7);
    EXPECT_TRUE(IsShown("BgImage")) << "it covers the farm until that is built";
    loader()->DisableLoadingPage();
    EXPECT_FALSE(IsShown("BgImage"));
    EXPECT_TRUE(IsShown("AppVersionTxt"));
    EXPECT_EQ(told, 1);
}

TEST_F(LoadGameDataTest, AKnownPlayerIsInTheFarmSceneWithoutDelay) {
    const double pauses = 1.5 + 0.5 + 0.5, bar = 1.6;
    EXPECT_LE(Until([] { return Scene() == "GameScene"; }), pauses + bar + 0.3);
}

TEST_F(LoadGameDataTest, AFailedLoadShowsItsReasonAndEndsTheRun) {
    const std::string noSettings = R"({"success": true, "data": {"timeConfig": {}}})";
    const std::string refused = R"({"success": false, "statusMessage": "The barn is locked", "isLoggedIn": true})";
    const std::string noData = R"({"success": true})", noList = R"({"success": true, "data": {}})";
    const char* unreachable = "Server not reachable. Please try again.";
    const struct {
        const char* path;
        std::string body;
        const char* text;
        const char* neverAsked;
        bool isTold;
    } cases[] = {
        {"*/feature_status", refused, "The barn is locked", "tickers", false},
        {"*/launch", noSettings, unreachable, "tickers", false},
        {"*/assets/list", noData, unreachable, "profile", false},
        {"*/player/settings", refused, "The barn is locked", "farm", false},
        {"*/player/settings", noData, unreachable, "farm", false},
        {"*/player/settings", noList, unreachable, "farm", false},
        {"*/player/settings", R"({"success": true, "data": {"settings": null}})", unreachable, "farm", false},
        {"GET */game/positions", noList, unreachable, "feed_status", false},
        {"*/game_objects", R"({"success": true, "data": {"objects": "none"}})", unreachable, "feed_status", false},
        {"*/tree_crops_status", refused, "The barn is locked", "nothing", true},
    };
    for (const auto& failure : cases) {
        SCOPED_TRACE(failure.path);
        AnswerBare(failure.path, failure.body);
        EnterLoading();
        bool isTold = false;
        loader()->onGameDataLoaded.Add([&] { isTold = true; });
        UntilFailed();
        Advance(3);
        EXPECT_EQ(TextOf("LoadingText"), failure.text);
        EXPECT_THAT(TakePaths(), Not(Contains(EndsWith(failure.neverAsked))));
        EXPECT_EQ(isTold, failure.isTold);
        EXPECT_EQ(Scene(), "Loading");

        server.ClearFaults();
        Object("TryAgain").GetComponent<Button>()->Press();
        Object("TryAgain").GetComponent<Button>()->Press();
        Until([] { return Scene() == "SignIn"; });
        EXPECT_FALSE(LoadGameData::exists());
        EXPECT_TRUE(Services::Settings().Has("token"));
    }
    Until([] { return Scene() == "GameScene"; });
}

TEST_F(LoadGameDataTest, NewPlayersHaveNoFarmYet) {
    for (const char* path : {"*/game/farm", "*/game/country", "*/game/config?data=hvx_mining"})
        AnswerBare(path, R"({"success": true})");
    EnterFarm();
    EXPECT_FALSE(loader()->GetFarm());
    EXPECT_THAT(*loader()->GetCraftableItemConfig(), Not(IsEmpty())) << "those that the game brings along";
}

TEST_F(LoadGameDataTest, AnOperationThatBreaksOffIsAFailedLoad) {
    EnterLoading();
    loader()->StopAllRoutines();
    const ExpectedFault noServices("A load broke off");
    const Services before = Services::Replace({});
    const Task<bool> load = loader()->LoadFarm();
    Services::Replace(before);
    EXPECT_TRUE(load.IsDone());
    EXPECT_TRUE(loader()->isApiFailed);
    EXPECT_EQ(loader()->apiLoadErrorMsg, "Server not reachable. Please try again.");
}

TEST_F(LoadGameDataTest, AReloadKeepsWhatIsThereUntilTheNewHasCome) {
    EnterFarm();
    const SharedList<AnimalHealth> healths = catalogue()->animalHealths;
    ASSERT_THAT(*healths, Not(IsEmpty()));
    const auto before = healths->size();

    // A failed reload keeps the old list, and the next reload resets `isApiFailed`.
    server.Fail("*/health_status");
    harvale::Run(catalogue()->RefetchAnimalHealth());
    EXPECT_EQ(healths->size(), before) << "while the server is asked";
    Until([&] { return loader()->isApiFailed; });
    EXPECT_EQ(healths->size(), before);

    bool isTold = false;
    loader()->onGameDataLoaded.Add([&] { isTold = true; });
    server.Answer("*/land_crops_status", R"({"landCrops": []})");
    loader()->ReloadGameData(false);
    Until([&] { return isTold; });
    EXPECT_FALSE(loader()->isApiFailed);
    EXPECT_THAT(*catalogue()->landCrops, IsEmpty());
    Advance(3);
    EXPECT_EQ(Scene(), "GameScene");
    EXPECT_THAT(World::Get().FindAll<LoadGameData>(), SizeIs(1));
}

TEST_F(LoadGameDataTest, AskingForWhatHasNotComeAsksTheServerOnce) {
    EnterLoading();
    loader()->StopAllRoutines();
    EXPECT_EQ(loader()->GetFarm(), nullptr);
    EXPECT_EQ(loader()->GetFarm(), nullptr);
    EXPECT_THAT(*loader()->GetLandCropList(), IsEmpty());
    Until([&] { return loader()->GetFarm() != nullptr; });
    Until([&] { return !loader()->GetLandCropList()->empty(); });
    EXPECT_THAT(TakePaths(), SizeIs(2));
}

TEST_F(LoadGameDataTest, MaintenanceClosesTheGame) {
    const std::string open = Fetch("api/v1/game/launch"), entry = R"("maintenance":{"enabled":0})";
    ASSERT_THAT(open, HasSubstr(entry));
    AnswerBare("*/launch", ReplaceAll(open, entry, R"("maintenance":{"enabled":1})"), 1);
    EnterLoading();
    Until([] { return IsShown("MaintenanceScreen"); });
    Advance(3);
    EXPECT_THAT(TakePaths(), SizeIs(4));
    EXPECT_EQ(Scene(), "Loading");

    AnswerBare("*/launch", ReplaceAll(open, entry, R"("other":0)"), 1);
    loader()->ReloadGameData(false);
    Until([] { return Scene() == "GameScene"; });
    EXPECT_TRUE(IsShown("MaintenanceScreen")) << "settings without a word about it change nothing";
    loader()->ReloadGameData(false);
    Until([] { return !IsShown("MaintenanceScreen"); });
}

TEST_F(LoadGameDataTest, TheGameOpensByItselfWhenMaintenanceIsOver) {
    server.Fail("*/game/launch", 503, 2);
    EnterLoading();
    Until([] { return IsShown("MaintenanceScreen"); });
    Advance(61);
    EXPECT_TRUE(IsShown("MaintenanceScreen")) << "not yet";
    Advance(61);
    EXPECT_FALSE(IsShown("MaintenanceScreen"));
    Until([] { return Scene() == "GameScene"; });

    server.Fail("*/asset_balances", 503);
    harvale::Run(loader()->ReloadAssetsBalance());
    Until([] { return IsShown("MaintenanceScreen"); });
    Advance(61);
    EXPECT_FALSE(IsShown("MaintenanceScreen"));
    EXPECT_EQ(Scene(), "GameScene");
}

TEST_F(LoadGameDataTest, OnlyWhoeverDrivesTheGameReadsItsLog) {
    for (const bool hasReader : {true, false}) {
        Log::hasReader = hasReader;
        EnterLoading();
        testing::internal::CaptureStderr();
        Log::Error("The barn is locked");
        EXPECT_EQ(testing::internal::GetCapturedStderr(), hasReader ? "error: The barn is locked\n" : "");
        loader()->BactToLogin();
        Until([] { return Scene() == "SignIn"; });
    }
    Log::hasReader = true;
    Log::SetPrintedLevel(LogLevel::Warning);
}

TEST_F(LoadGameDataTest, AnEndlessListOfBalancesIsReadInOneGo) {
    EnterFarm();
    std::string entries;
    for (int i = 0; i < 200'000; ++i) {
        entries +=
            fmt::format(R"({{"balance":{},"asset":{{"id":"{}"}}}},)", i, i == 7 ? "water" : "a" + std::to_string(i));
    }
    entries.pop_back();
    server.Answer("*/asset_balances", R"({"balances":[)" + entries + "]}");
    const std::clock_t before = std::clock();  // CPU time, on which other programs have no influence
    harvale::Run(loader()->ReloadAssetsBalance());
    Until([] { return catalogue()->GetAvailableBal("water") == 7; });
    EXPECT_LT(std::clock() - before, 10 * CLOCKS_PER_SEC);
}

TEST_F(LoadGameDataTest, BalancesComeAnewEveryMinuteWhoeverAsks) {
    EnterFarm();
    loader()->RefreshGameData();
    loader()->RefreshGameData();
    Advance(1);
    server.ForgetRequests();
    server.SetBalance("water", 77);
    Advance(60);
    EXPECT_EQ(server.CountRequests("*/asset_balances"), 1);
    EXPECT_EQ(catalogue()->GetAvailableBal("water"), 77);

    shownFarm = FarmType::ROSE_FARM;
    server.SetBalance("water", 5);
    Advance(60);
    EXPECT_EQ(catalogue()->GetAvailableBal("water"), 77) << "the practice farm has its own";
    server.ForgetRequests();

    server.Hold("*/asset_balances");
    Advance(130);
    EXPECT_EQ(server.CountRequests("*/asset_balances"), 1) << "it waits for its own reply";
}

TEST_F(LoadGameDataTest, AnimalsThatHaveComeHomeAndWeakenedAreKnownWhenThePlayerIsBack) {
    EnterFarm();
    loader()->RefreshGameData();
    std::vector<std::string> home;
    catalogue()->onGrazingChanged.Add([&](const std::string& animal, bool isGrazing) {
        if (!isGrazing) home.push_back(animal);
    });
    const float health = catalogue()->GetAssetHealth("pc");
    server.AdvanceTime(std::chrono::hours(72));
    program->Leave(72 * 3600);
    server.Fail("*/health_status");
    Advance(2);
    EXPECT_THAT(home, testing::ElementsAre("dor"));
    EXPECT_FALSE(catalogue()->GetIsAnimalFeedPause("dor"));
    Advance(8);
    EXPECT_EQ(catalogue()->GetAssetHealth("pc"), health) << "after a failure it is asked again within the minute";
    Advance(60);
    EXPECT_LT(catalogue()->GetAssetHealth("pc"), health);
}

}  // namespace
}  // namespace harvale
