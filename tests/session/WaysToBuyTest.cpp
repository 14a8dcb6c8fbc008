#include "session/WaysToBuy.h"

#include "core/PanelRegistry.h"
#include "core/WebView.h"
#include "core/ports/Tutorial.h"
#include "engine/platform/RecordingPlatform.h"
#include "engine/ui/Canvas.h"
#include "session/MyFundsData.h"
#include "session/SessionTest.h"
#include "session/StreamClient.h"

namespace harvale {
namespace {

class WaysToBuyTest : public SessionTest {
protected:
    /// Loads assets that can each be bought in one way, seeds that are also on the market, and two that nobody sells.
    void Enter() {
        server.Answer("*/assets/list", R"({"assets": [{"id": "bb"}, {"id": "tct"}, {"id": "ph"},
            {"id": "md"}, {"id": "cos", "category": "Seed"}, {"id": "cas", "category": "Seed"}, {"id": "rut"},
            {"id": "coft"}, {"id": "frft"}]})",
                      0);
        AnswerBare("*/public/markets", R"([{"id": "bbusdt", "base_unit": "bb", "quote_unit": "usdt"},
                                       {"id": "bbhvx", "base_unit": "bb", "quote_unit": "hvx"},
                                       {"id": "cosusdt", "base_unit": "cos", "quote_unit": "usdt"}])");
        AnswerBare("*/markets/tickers",
                   R"({"bbusdt": {"ticker": {"last": "5"}}, "cosusdt": {"ticker": {"last": "1"}}})");
        server.Answer("*/store/list", R"({"list": {"sale": {"assets": [{"id": "tct"}]}}})", 0);
        server.Answer("*/store/packages", R"({"packages": [{"assets": [{"asset": "ph", "quantity": 1}]}]})", 0);
        server.Answer("*/gc/assets", R"({"gcAssets": [{"asset_id": "md"}]})", 0);
        EnterFarm();
        Advance(0.1);
    }
    /// Adds a panel that opens by `code`, in place of the real one.
    void AddPanel(const char* code) {
        const Ref<StreamClient> panel = GameObject::Create(code)->AddComponent<StreamClient>();
        PanelRegistry::Add(*panel, {.codes = {{code, [this, code] { opened = code; }}}});
    }
    std::string WhereBuyingLeads(const std::string& asset, std::span<const WayToBuy> ways) {
        opened.clear();
        GoAndBuy(asset, ways);
        return TakeOpened();
    }
    std::string WhereFundsLead(const std::string& asset) {
        opened.clear();
        MyFundsData::instance()->BuyAsset(asset);
        return TakeOpened();
    }

private:
    /// Returns the code of the panel that has opened, or the end of the web page's address.
    std::string TakeOpened() {
        Frames(3);
        for (const JsonValue& call : static_cast<RecordingPlatform&>(Services::Platform()).Take()) {
            const std::string address = call["url"].AsText().substr(0, call["url"].AsText().find('?'));
            if (!address.empty()) opened = address.substr(address.find_last_of('/') + 1);
        }
        WebView::instance()->CloseWeb();
        return opened;
    }
    void Frames(int count) {
        for (int i = 0; i < count; ++i) program->Frame();
    }
    std::string opened;
};

TEST_F(WaysToBuyTest, WhoAsksSaysWhichWaysCount) {
    Enter();
    EXPECT_FALSE(CanBuy("bb", cardWays)) << "there are no web pages";
    const Ref<GameObject> canvas = GameObject::Create("Interface");
    canvas->AddComponent<Canvas>();
    SceneFile::Make("core/WebView", canvas);
    EXPECT_FALSE(CanBuy("md", farmingWays)) << "the mining panel is not there yet";
    EXPECT_EQ(WhereFundsLead("cos"), "cosusdt") << "instead of that panel";
    AddPanel("asset_mining");
    AddPanel("seed_mining");
    AddPanel("shop_packs");
    AddPanel("mill");

    const std::span<const WayToBuy> askers[] = {cardWays, shopPageWays, producerWays, farmingWays};
    const struct {
        const char *asset, *leadsTo[4], *ofFunds;  // from a card, the shop, a producer, farming
    } cases[] = {
        {"bb", {"bbhvx", "bbhvx", "bbhvx", "bbhvx"}, "bbusdt"},
        {"tct", {"store", "store", "store", "store"}, "store"},
        {"ph", {"", "", "store", "store"}, "shop_packs"},
        {"md", {"", "asset_mining", "", "asset_mining"}, "asset_mining"},
        {"cos", {"cosusdt", "cosusdt", "cosusdt", "cosusdt"}, "seed_mining"},
        {"cas", {"", "", "", "seed_mining"}, "seed_mining"},
        {"rut", {"", "", "", ""}, "shop_packs"},
        {"coft", {"", "", "", "mill"}, "shop_packs"},
        {"frft", {"", "", "", ""}, "shop_packs"},
        {"unicorn", {"", "", "", ""}, ""},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.asset);
        for (size_t i = 0; i < std::size(askers); ++i) {
            EXPECT_EQ(WhereBuyingLeads(expected.asset, askers[i]), expected.leadsTo[i]) << i;
            EXPECT_EQ(CanBuy(expected.asset, askers[i]), *expected.leadsTo[i] != '\0') << i;
        }
        EXPECT_EQ(WhereFundsLead(expected.asset), expected.ofFunds);
    }

    tutorialPort.isTutorialRunning = [] { return true; };
    shownFarm = FarmType::ROSE_FARM;
    EXPECT_FALSE(CanBuy("bb", farmingWays));
    EXPECT_EQ(WhereFundsLead("bb"), "") << "the tutorial keeps the player";
}

}  // namespace
}  // namespace harvale
