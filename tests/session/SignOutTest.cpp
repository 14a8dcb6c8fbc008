#include "core/ports/Analytics.h"
#include "core/ports/ShownFarm.h"
#include "server/HV_Requests.h"
#include "server/records/Farm.h"
#include "session/SessionEvents.h"
#include "session/SessionTest.h"

namespace harvale {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class SignOutTest : public SessionTest {
protected:
    SignOutTest() {
        analyticsPort.logEvent = [this](const std::string& event, const std::string& userId, double) {
            events.push_back(event + (userId.empty() ? " of nobody" : ""));
        };
        onSignOut->Add([this] { ++signOuts; });
    }
    ~SignOutTest() override { program.reset(); }

    std::vector<std::string> events;
    int signOuts = 0;
};

TEST_F(SignOutTest, SeveralRefusalsOfOneSessionEndItOnce) {
    EnterFarm();
    server.Fail("*", 401, 3);
    for (int i = 0; i < 3; ++i) harvale::Run(HV_Requests::instance()->GetFarm());
    const double taken = Until([] { return World::Get().ActiveScene() == "SignIn"; });
    EXPECT_NEAR(taken, 1.5, 0.1);
    EXPECT_EQ(signOuts, 1);

    const SettingsStore& settings = Services::Settings();
    for (const char* key : {"token", "uid", "PlayerId", "ONBOARDING_LEVEL"}) EXPECT_FALSE(settings.Has(key)) << key;
    EXPECT_EQ(settings.GetInteger("NUXSCROLL"), 1);
    EXPECT_EQ(settings.GetInteger("GameIntro", -1), 0);
    EXPECT_EQ(settings.GetInteger("GameIntroWelcomeBack", -1), 0);
    Advance(3);
    EXPECT_EQ(World::Get().ActiveScene(), "SignIn") << "until somebody signs in";
    EXPECT_THAT(events, ElementsAre("app_session_intervals", "session_time"));
}

/// A player who deletes his account is forgotten before he is signed out.
TEST_F(SignOutTest, ThePlayerMayBeForgottenBeforeHeLeaves) {
    EnterFarm();
    LoadGameData::ForgetPlayer();
    loader()->Logout();
    Until([] { return World::Get().ActiveScene() == "SignIn"; });
    EXPECT_THAT(events, ElementsAre("app_session_intervals", "session_time"));
}

TEST_F(SignOutTest, ASessionCanEndBeforeItIsRestored) {
    server.Fail("*/game/version", 401);
    Until([] { return !Services::Settings().Has("token"); });
    Advance(3);
    EXPECT_EQ(World::Get().ActiveScene(), "SignIn");
    EXPECT_FALSE(IsShown("Layer")) << "the pages are uncovered";
    EXPECT_EQ(signOuts, 1);
}

TEST_F(SignOutTest, TheNextPlayerGetsTheirOwnData) {
    EnterFarm();
    loader()->Logout();
    Until([] { return World::Get().ActiveScene() == "SignIn"; });
    Services::Settings().SetText("token", server.OwnSession().token);
    server.SetBalance("water", 3);
    EnterFarm();
    EXPECT_EQ(catalogue()->GetAvailableBal("water"), 3);
    EXPECT_THAT(World::Get().FindAll<AllAssetsData>(), SizeIs(1));
}

TEST_F(SignOutTest, AVisitEndsWithTheSession) {
    EnterFarm();
    shownFarm = FarmType::COPLAYER_FARM;
    loader()->Logout();
    Until([] { return World::Get().ActiveScene() == "SignIn"; });
    EXPECT_EQ(*shownFarm, FarmType::PLAYER_FARM);
    EXPECT_THAT(*catalogue()->assetObjPositions, IsEmpty());
    EXPECT_THAT(*catalogue()->playerAssetBal, IsEmpty());
}

TEST_F(SignOutTest, RepliesBelongToTheSessionThatAsked) {
    const std::string balances = "*/asset_balances";
    EnterFarm();
    server.Hold(balances);
    harvale::Run(loader()->ReloadAssetsBalance());
    ASSERT_TRUE(server.WaitForHeld(balances));
    server.Fail("*/game/farm", 401);
    harvale::Run(HV_Requests::instance()->GetFarm());
    Until([] { return World::Get().ActiveScene() == "SignIn"; });

    Services::Settings().SetText("token", "of the next player");
    catalogue()->updateAssetBalance("water", 3, 0);
    Release(balances);
    Advance(0.1);
    EXPECT_EQ(catalogue()->GetAvailableBal("water"), 3);
}

TEST_F(SignOutTest, ATokenThatCannotBeSentIsNone) {
    Services::Settings().SetText("token", "abc\ndef");
    World::Get().LoadScene(0);
    Advance(4);
    EXPECT_EQ(World::Get().ActiveScene(), "SignIn");
    EXPECT_FALSE(IsShown("Layer")) << "the pages are uncovered";
}

}  // namespace
}  // namespace harvale
