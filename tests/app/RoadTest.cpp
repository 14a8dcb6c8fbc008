// The main road: from the start of the program to the player's farm, and back out.

#include "host/TestHost.h"

namespace harvale {
namespace {

using localserver::Fault;

const std::string status = "LoadGameData.loadingText", tryAgain = "LoadGameData.tryAgain";
constexpr double slack = 0.3;  // seconds that a scene change may take beyond its fixed pauses

class RoadTest : public testing::Test {
protected:
    TestHost host{{.hasSession = true}};
};

TEST_F(RoadTest, AStoredSessionLeadsToTheFarmWithEverythingInPlace) {
    EXPECT_TRUE(host.IsVisible("FadeInOutScript.panelCanvasGroup")) << "nobody has to sign in: the pages stay covered";
    const double signIn = 1.5, fade = 0.5 + 0.5, bar = (1 - 0.6) / 0.25;
    EXPECT_LE(host.UntilScene("Loading"), signIn + slack);
    const double loading = host.UntilScene("GameScene");
    EXPECT_GE(loading, fade + bar - 0.02);
    EXPECT_LE(loading, fade + bar + slack);
    EXPECT_EQ(host.Setting("ALREADY_LOGIN"), 1);

    EXPECT_TRUE(host.IsVisible("LoadGameData.bgImage")) << "until the farm is built";
    host.UntilGone("LoadGameData.bgImage");
    EXPECT_FALSE(host.IsVisible(status));
    EXPECT_TRUE(host.IsVisible("LoadGameData.appVersionTxt"));
    EXPECT_EQ(host.Text("LoadGameData.appVersionTxt"), "WebGL : v1.2.7");
    EXPECT_TRUE(host.IsVisible("FarmSetup"));
    EXPECT_TRUE(host.IsVisible("object:10"));
    EXPECT_GT(host.Do({{"do", "list"}, {"at", "FarmSetup"}, {"visible", true}})["elements"].Items().size(), 100U);
}

TEST_F(RoadTest, AFailedLoadSaysWhyAndCanBeTriedAgain) {
    host.server.Refuse("*/player/settings", "The barn is locked");
    host.UntilVisible(tryAgain);
    EXPECT_EQ(host.Text(status), "The barn is locked");
    EXPECT_FALSE(host.IsVisible("LoadGameData.loadingBar"));
    host.Advance(5s);
    EXPECT_EQ(host.Scene(), "Loading");

    host.Tap(tryAgain);
    EXPECT_NEAR(host.UntilScene("SignIn"), 1.5, 0.1);
    host.UntilScene("GameScene");
    host.UntilGone("LoadGameData.bgImage");
}

TEST_F(RoadTest, AnEndedSessionLeadsToTheSignInPageAndStaysThere) {
    const std::string ended = R"({"success": false, "isLoggedIn": false})";
    host.UntilScene("Loading");
    // The session ends while the progress bar fills up: the farm scene must not follow.
    host.server.Fail("*/game/version", 401);
    host.UntilText(status, "Loading Resources..");
    for (const bool isOnFarm : {false, true}) {
        if (isOnFarm) {
            host.SignIn();
            host.UntilScene("GameScene");
            host.UntilGone("LoadGameData.bgImage");
            host.server.AddFault({.path = "*/asset_balances", .kind = Fault::Kind::Body, .body = ended});
        }
        host.UntilScene("SignIn", 70s);
        host.UntilText("PopupPanel.popupMessage", "Your session is expired. Please login again.");
        host.Advance(5s);
        EXPECT_EQ(host.Scene(), "SignIn");
        EXPECT_TRUE(host.Setting("token").IsNull());
        EXPECT_FALSE(host.IsVisible("HV_Authenticator.NUXSCROLL"));
        EXPECT_FALSE(host.IsVisible("FadeInOutScript.panelCanvasGroup"));
    }
}

TEST_F(RoadTest, ALayoutIsOnlyMovedBySettingsThatCameWhole) {
    for (const char* settings : {"null", "\"none\"", "{}"}) {
        host.server.Answer("GET */player/settings", fmt::format(R"({{"settings": {}}})", settings));
        host.UntilVisible(tryAgain, 30s);
        EXPECT_EQ(host.Text(status), "Server not reachable. Please try again.") << settings;
        host.Tap(tryAgain);
        host.UntilScene("SignIn");
    }
    host.UntilGone("LoadGameData.bgImage", 60s);
    for (const auto& request : host.server.Requests()) EXPECT_NE(request.verb, "PUT") << request.path;
}

}  // namespace
}  // namespace harvale
