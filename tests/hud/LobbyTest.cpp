// What the lobby shows, and where its buttons lead.

#include "hud/Lobby.h"

#include <cmath>

#include "analytics/MobileAnalyticsService.h"
#include "engine/scene/World.h"
#include "engine/text/Numbers.h"
#include "host/TestHost.h"
#include "server/records/Referral.h"
#include "session/AllAssetsData.h"
#include "session/LoadGameData.h"
#include "session/MyFundsData.h"
#include "session/StreamClient.h"

namespace harvale {
namespace {

TEST(LobbyNumbers, StayShortHoweverLargeTheyAre) {
    const struct {
        double value;
        const char *exact, *trimmed;
    } cases[] = {
        {0, "0.00", "0"},           {999, "999.00", "999"},      {1000, "1000.00", "1000"},
        {1000.5, "1.00K", "1K"},    {1500, "1.50K", "1K"},       {2'500'000, "2.50M", "2M"},
        {1e9, "1000.00M", "1000M"}, {5e12, "5000.00B", "5000B"}, {-5000, "-5000.00", "-5000"},
        {NAN, "0.00", "0"},
    };
    for (const auto& expected : cases) {
        EXPECT_EQ(Lobby::ConvertToDecimals(expected.value, false), expected.exact);
        EXPECT_EQ(Lobby::ConvertToDecimals(expected.value, true), expected.trimmed);
    }
}

class LobbyTest : public testing::Test {
protected:
    void Enter() {
        host.UntilScene("GameScene");
        host.UntilGone("LoadGameData.bgImage");
        host.Advance(500ms);
    }
    /// Sets the earlier portfolio value that the server returns.
    void SetOlderValue(const std::string& value) {
        host.server.Answer("*/get_portfolio", R"({"portfolio_value": ")" + value + "\"}");
    }
    const std::string change = "LobbyPortfolio.percentageValueText";
    TestHost host{{.hasSession = true}};
};

TEST_F(LobbyTest, TheChangeIsAShareOfThePresentValueAndAskedForOnceAScene) {
    SetOlderValue("much");
    Enter();
    // Stops the streams: new prices would change the portfolio's value.
    for (const Ref<StreamClient>& line : World::Get().FindAll<StreamClient>()) line->object().SetActive(false);
    EXPECT_FALSE(host.IsVisible(change));

    const double now = MyFundsData::instance()->GetPortfolio();
    EXPECT_EQ(host.Text("LobbyPortfolio.portfolioValueText"), "$" + Lobby::ConvertToDecimals(now, false));
    SetOlderValue(NumberText(now / 1.1));
    Lobby::instance()->Open();
    host.UntilText(change + "/Number", "9.09%");
    host.server.ForgetRequests();
    Lobby::instance()->Open();
    host.Advance(500ms);
    for (const auto& request : host.server.Requests()) EXPECT_FALSE(request.path.ends_with("get_portfolio"));

    host.Tap("LobbyPortfolio.plusButton");
    host.UntilText("LobbyPortfolioDetailedView.portfolioDifferenceText", "9.09%");
}

TEST_F(LobbyTest, CountsAreFilledAnewAndBorrowedAnimalsAreCalledSo) {
    Enter();
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    for (const Shared<AssetDetails>& asset : catalogue->allAssets) asset->totalBalance = 0;
    const auto animals = [&] {
        Lobby::instance()->Open();
        host.Frames(2);
        return host.Text("LobbyAssetCountDisplay.animalsCountText");
    };
    EXPECT_EQ(animals(), "0");
    catalogue->GetAssetDetails("cowt")->totalBalance = 2;
    EXPECT_EQ(animals(), "Trial");
    catalogue->GetAssetDetails("pc")->totalBalance = 1;
    EXPECT_EQ(animals(), "3.00");
    catalogue->GetAssetDetails("cowt")->totalBalance = 0;
    EXPECT_EQ(animals(), "1");
    catalogue->GetAssetDetails("water")->totalBalance = 7;
    animals();
    EXPECT_EQ(host.Text("LobbyAssetCountDisplay.essentialsCountText"), "7") << "it is no category, but an asset";
}

TEST_F(LobbyTest, BannersTakeTurnsAndLeadToTheirPages) {
    Enter();
    const std::string picture = "FloatingBanner.bannerImage", button = "FloatingBanner.bannerButton";
    const auto shown = [&] { return host.Read(picture)["picture"].AsText(); };
    const std::string first = shown();
    EXPECT_TRUE(first.ends_with("banner_fair.png")) << first;
    host.Tap(button);
    host.UntilVisible("WebView.holder");
    EXPECT_EQ(host.Text("WebView.pageTitle"), "Harvale");
    host.Tap("WebView.Close_button");
    for (int frame = 0; frame < 600 && shown() == first; ++frame) host.Frames(1);
    EXPECT_TRUE(shown().ends_with("banner_packs.png")) << "it has come before its turn";
}

TEST_F(LobbyTest, APausedFeatureSaysSoAndOpensNothing) {
    Enter();
    for (FeatureStatusConfig& feature : *LoadGameData::instance()->GetFeatureStatus()) feature.webgl = false;
    host.Tap("BottomSwipeMenuUi.swipeUpBtn");
    host.Advance(500ms);
    host.Tap("BottomSwipeMenuUi.exchangeBtn");
    host.Advance(500ms);
    EXPECT_FALSE(host.IsVisible("WebView.holder"));
    host.Tap("PlatformMaintenancePanel.okayButton");
    host.Advance(1s);

    LoadGameData::instance()->GetFeatureStatus()->clear();
    host.Tap("Lobby.farmNowButton");
    host.Advance(500ms);
    host.Tap("MenuPanelUi.hvMenuButton");
    host.Advance(500ms);
    host.Tap("MenuPanelUi.visitFriendsBtn");
    host.UntilVisible("PlatformMaintenancePanel.okayButton");
    EXPECT_EQ(host.Text("PlatformMaintenancePanel.panelHeaderText"), "This is paused") << "the exchange was before";
    EXPECT_EQ(host.Scene(), "GameScene");
}

TEST_F(LobbyTest, WhoeverVisitsFriendsHasGivenUpTheJobOfALink) {
    Enter();
    host.Tap("Lobby.farmNowButton");
    const Ref<MobileAnalyticsService> links = MobileAnalyticsService::instance();
    links->dynamicLinkReceivedAction.RemoveAll();
    links->OnDeepLinkActivated("https://harvale.example/?JobId=812_public");
    host.Advance(500ms);
    host.Tap("MenuPanelUi.hvMenuButton");
    host.Advance(500ms);
    host.Tap("MenuPanelUi.visitFriendsBtn");
    host.UntilScene("WorldMap");
    EXPECT_FALSE(links->isJob());
}

TEST_F(LobbyTest, SupportIsReachedInTheBrowser) {
    Enter();
    host.Outside();
    host.Tap("Lobby.reportBtn");
    EXPECT_NE(host.Outside().ToJson().find("support/tickets/new"), std::string::npos);
}

}  // namespace
}  // namespace harvale
