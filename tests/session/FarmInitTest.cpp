#include "session/FarmInit.h"

#include "core/constants/StoredSettingsConst.h"
#include "core/ports/Links.h"
#include "core/ports/Tutorial.h"
#include "server/records/Account.h"
#include "session/SessionTest.h"

namespace harvale {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class FarmInitTest : public SessionTest {
protected:
    void SetLevels(int serverLevel, int deviceLevel) {
        server.Answer("GET */player/settings",
                      fmt::format(R"({{"settings":[{{"name":"onboarding_level","value":"{}"}}]}})", serverLevel), 0);
        SetDeviceLevel(deviceLevel);
    }
    static void SetDeviceLevel(int level) {
        Services::Settings().SetInteger(StoredSettingsConst::PLAYER_ONBOARDING_LEVEL, level);
    }
    static int DeviceLevel() { return Services::Settings().GetInteger(StoredSettingsConst::PLAYER_ONBOARDING_LEVEL); }

    /// Returns the tutorial levels that the game has sent to the server since the last call.
    std::vector<std::string> TakeLevels() {
        std::vector<std::string> levels;
        for (const auto& request : server.Requests()) {
            if (request.verb == "POST" && request.path.ends_with("player/settings")) levels.push_back(request.body);
        }
        server.ForgetRequests();
        return levels;
    }
    static std::string ShownFarm() {
        std::string shown;
        for (const char* farm : {"PlayerFarm", "CoPlayerFarm", "RoseFarm"}) shown += IsShown(farm) ? farm : "";
        return shown;
    }
};

TEST_F(FarmInitTest, TheTutorialsLevelDecidesWhichFarmShows) {
    const struct {
        const char* name;
        int server, device;
        FarmType wanted;
        const char* shown;
        int deviceAfterwards;
        std::vector<std::string> told;
    } cases[] = {
        {"a new player", 0, 0, FarmType::PLAYER_FARM, "RoseFarm", 0, {}},
        {"the server is behind",
         2,
         4,
         FarmType::PLAYER_FARM,
         "RoseFarm",
         4,
         {"name=onboarding_level&value=3", "name=onboarding_level&value=4"}},
        {"the device is behind", 4, 2, FarmType::PLAYER_FARM, "RoseFarm", 4, {}},
        {"complete", 5, 0, FarmType::PLAYER_FARM, "PlayerFarm", 5, {}},
        {"visiting", 5, 5, FarmType::COPLAYER_FARM, "CoPlayerFarm", 5, {}},
        {"complete on the device only",
         3,
         5,
         FarmType::PLAYER_FARM,
         "PlayerFarm",
         5,
         {"name=onboarding_level&value=4", "name=onboarding_level&value=5"}},
    };
    for (const auto& entry : cases) {
        SCOPED_TRACE(entry.name);
        server.ClearFaults();
        SetLevels(entry.server, entry.device);
        tutorialPort.isTutorialRunning = [] { return true; };
        EnterLoading();
        shownFarm = entry.wanted;
        Until([] { return World::Get().ActiveScene() == "GameScene"; });
        Advance(0.2);
        EXPECT_EQ(ShownFarm(), entry.shown);
        EXPECT_EQ(DeviceLevel(), entry.deviceAfterwards);
        EXPECT_EQ(TakeLevels(), entry.told);
        EXPECT_FALSE(IsShown("GameSceneLoadingScreen"));
        if (*shownFarm == FarmType::ROSE_FARM) EXPECT_EQ(*FarmInit::currentTaskIndex, entry.deviceAfterwards);
        loader()->BactToLogin();
        Until([] { return World::Get().ActiveScene() == "SignIn"; });
    }
}

TEST_F(FarmInitTest, WithoutATutorialNewPlayersBeginOnTheirOwn) {
    SetLevels(0, 0);
    EnterFarm();
    Advance(0.2);
    EXPECT_EQ(ShownFarm(), "PlayerFarm");
    EXPECT_EQ(DeviceLevel(), 0) << "the tutorial is still to come";
    EXPECT_THAT(TakeLevels(), IsEmpty());
}

TEST_F(FarmInitTest, AfterARefusedLevelThePlayerMayTryAgain) {
    SetLevels(3, 5);
    server.Fail("POST */player/settings");
    EnterFarm();
    Until([] { return IsShown("RetryButton"); });
    EXPECT_EQ(ShownFarm(), "");
    EXPECT_FALSE(IsShown("LoaderCircle"));

    server.Fail("*/asset_balances");
    Object("RetryButton").GetComponent<Button>()->Press();
    EXPECT_TRUE(IsShown("LoaderCircle"));
    Until([] { return IsShown("RetryButton"); });
    EXPECT_THAT(TakeLevels(), ElementsAre("name=onboarding_level&value=4", "name=onboarding_level&value=4",
                                          "name=onboarding_level&value=5"));

    Object("RetryButton").GetComponent<Button>()->Press();
    Until([] { return !IsShown("GameSceneLoadingScreen"); });
    EXPECT_THAT(TakeLevels(), IsEmpty()) << "only the balances were missing";
    EXPECT_EQ(ShownFarm(), "PlayerFarm");
    EXPECT_EQ(loader()->GetPlayerSettings()->front().value, "5");
}

TEST_F(FarmInitTest, ALinkShowsTheWantedFarmAndLeavesTheLevelsAlone) {
    SetLevels(0, 2);
    linksPort.hasReceivedLink = [] { return true; };
    EnterFarm();
    Advance(0.1);
    EXPECT_EQ(ShownFarm(), "PlayerFarm");
    EXPECT_EQ(DeviceLevel(), 2);
}

}  // namespace
}  // namespace harvale
