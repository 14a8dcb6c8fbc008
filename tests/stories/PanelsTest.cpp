// Every way to every panel, in random order, again and again: each panel closes, and nothing is left behind.

#include <malloc.h>
#include <sanitizer/allocator_interface.h>

#include <algorithm>
#include <random>

#include "core/PanelRegistry.h"
#include "core/PopupPanel.h"
#include "core/constants/BillboardPanelCodeConst.h"
#include "core/constants/PanelNames.h"
#include "core/constants/StoredSettingsConst.h"
#include "engine/scene/World.h"
#include "farm/scene/GameManager.h"
#include "stories/Farmer.h"

namespace harvale {
namespace {

using Codes = BillboardPanelCodeConst;

struct Way {
    std::string name;
    std::string_view panel;  ///< what must be open at its end
    std::function<void()> go;
};

class PanelsTest : public testing::TestWithParam<std::pair<int, int>> {
protected:
    PanelsTest() : host({.width = GetParam().first, .height = GetParam().second, .hasSession = true}) {}

    // --- Ways ---

    Way Building(const std::string& at, std::string_view panel) {
        return {at, panel, [=, this] { farmer.TapBuilding(at); }};
    }
    /// One button after the other.
    Way Buttons(std::vector<std::string> buttons, std::string_view panel) {
        return {buttons.back(), panel, [=, this] {
                    for (const std::string& button : buttons) farmer.TapAndWait(button);
                }};
    }
    Way LobbyTile(const std::string& words, std::string_view panel) {
        return {"the lobby's " + words, panel, [=, this] {
                    farmer.TapAndWait("FloatingUIHandler.lobbyHomeBtn");
                    farmer.TapAndWait(words);
                }};
    }
    Way Banner(const std::string& code, std::string_view panel) {
        return {"the banner for " + code, panel, [=] { GameManager::instance()->OpenPanel(code); }};
    }
    static PopupMessage Advice(PopupActionType action, const std::string& asset) {
        return {.message = "You could do something", .isActionRequired = true, .actionType = action, .asset = asset};
    }
    Way Popup(PopupActionType action, std::string_view panel, const std::string& asset = "") {
        return {fmt::format("the popup for {}", panel), panel, [=, this] {
                    PopupPanel::instance()->SetMessage(Advice(action, asset));
                    host.Advance(500ms);
                    farmer.TapAndWait("PopupPanel.actionBtn");
                }};
    }
    Way Notice(PopupActionType action, std::string_view panel, const std::string& asset = "") {
        return {fmt::format("the notice for {}", panel), panel, [=, this] {
                    PopupPanel::instance()->AddPopupMessageToQueue(Advice(action, asset));
                    farmer.TapAndWait("FloatingUIHandler.notificationBellButton");
                    farmer.TapAndWait("NewsEventsPanelUi.farmNotificationsBtn");
                    farmer.TapAndWait("NewsEventItem{0}.redirectBtn");
                }};
    }
    Way Link(const std::string& query, std::string_view panel) {
        return {query, panel, [=, this] {
                    host.Do({{"do", "link"}, {"url", "https://harvale.test/?" + query}});
                    host.UntilVisible(std::string(panel) + ".holder", 30s);
                    host.UntilGone("LoadGameData.bgImage");
                    host.Advance(1s);
                    host.Key("Escape");  // the offer that lies over it
                }};
    }
    /// As on the first day: a tour explains the panel until it is skipped.
    Way Tour(const std::string& tour, const char* flag, const std::string& code, std::string_view panel) {
        return {tour, panel, [=, this] {
                    host.SetSetting(flag, 0);
                    GameManager::instance()->OpenPanel(code);
                    host.Advance(1s);
                    farmer.TapAndWait(tour + ".skipBtn");
                }};
    }

    std::vector<Way> AllWays() {
        return {
            Building("Houses/Barn", PanelNames::BARN),
            Building("Houses/Market Stall", PanelNames::SHOP),
            Building("Houses/Feed Mill", PanelNames::FEED_MILL),
            Building("Houses/Kitchen", PanelNames::CRAFTING),
            Building("Houses/Main House", PanelNames::JOB_BOARD),
            Building("Houses/Mine/Token Machine", PanelNames::MINING),
            Building("Houses/Mine/Mining Hut", "GcConvertionUi"),
            Building("Houses/Spin Wheel", PanelNames::SPIN_WHEEL),
            Building("Houses/Mystery Box", PanelNames::MINING),
            Building("Houses/Tutorial Stand", PanelNames::HOW_TO_PLAY),
            Building("Sheds/Cow Shed", PanelNames::SHED_FEEDING),
            Building("Producers/Super Hero Shed", PanelNames::SHED_FEEDING),
            Building("Lake Sign", "FishingSignPanel"),
            Building("Seed Sign", "SeedingMiniGamePanel"),
            Building("Mole Sign", "WhackAMolePanel"),

            Buttons({"BottomSwipeMenuUi.swipeUpBtn", "BottomSwipeMenuUi.inventoryBtn"}, PanelNames::BARN),
            Buttons({"BottomSwipeMenuUi.swipeUpBtn", "BottomSwipeMenuUi.shopBtn"}, PanelNames::SHOP),
            Buttons({"BottomSwipeMenuUi.swipeUpBtn", "BottomSwipeMenuUi.grindBtn"}, PanelNames::FEED_MILL),
            Buttons({"BottomSwipeMenuUi.swipeUpBtn", "BottomSwipeMenuUi.miningBtn"}, PanelNames::MINING),
            Buttons({"MenuPanelUi.hvMenuButton", "MenuPanelUi.profileBtn"}, PanelNames::PROFILE),
            Buttons({"MenuPanelUi.hvMenuButton", "MenuPanelUi.howToPlayBtn"}, PanelNames::HOW_TO_PLAY),
            Buttons({"MenuPanelUi.hvMenuButton", "MenuPanelUi.gameSettingsBtn"}, PanelNames::SETTINGS),
            Buttons({"PortfolioUi.portfolioBtn", "PortfolioUi.walletPanelBtn"}, PanelNames::WALLET),
            Buttons({"PortfolioUi.portfolioBtn", "PortfolioUi.gcPanelBtn"}, PanelNames::MINING),
            Buttons({"FloatingUIHandler.notificationBellButton"}, PanelNames::NEWS),
            Buttons({"FloatingUIHandler.jobsButton"}, PanelNames::JOB_BOARD),
            Buttons({"XPLevelUpButton.viewButton"}, "XPLevelUpDetailedView"),

            LobbyTile("text:Level", "XPLevelUpDetailedView"),
            LobbyTile("text:Spin", PanelNames::SPIN_WHEEL),
            LobbyTile("text:Ranks", "MiniGamesLeaderboard"),
            LobbyTile("text:Gift box", PanelNames::MINING),
            LobbyTile("text:Jobs", PanelNames::JOB_BOARD),
            LobbyTile("text:Farm centre", PanelNames::TASKS),

            Banner(Codes::BARN, PanelNames::BARN),
            Banner(Codes::SHOP_PACKS, PanelNames::SHOP),
            Banner(Codes::WORKER_STATUS, PanelNames::JOB_BOARD),
            Banner(Codes::SUPERHERO, PanelNames::SUPERHERO_HOUSE),
            Banner(Codes::MILL, PanelNames::FEED_MILL),
            Banner(Codes::HVX_MINING, PanelNames::MINING),
            Banner(Codes::SEED_MINING, PanelNames::MINING),
            Banner(Codes::WALLET, PanelNames::WALLET),

            Popup(PopupActionType::BARN, PanelNames::BARN),
            Popup(PopupActionType::GRIND, PanelNames::FEED_MILL),
            Popup(PopupActionType::CONVERT, PanelNames::MINING),
            Popup(PopupActionType::BUY, PanelNames::SHOP, "Store"),
            Notice(PopupActionType::BARN, PanelNames::BARN),
            Notice(PopupActionType::GRIND, PanelNames::FEED_MILL),
            Notice(PopupActionType::VIEW, PanelNames::HOW_TO_PLAY, "GuideBook"),

            Link("JobId=1000000000_public", PanelNames::JOB_BOARD),

            Tour("HvxMineOnboard", StoredSettingsConst::HVX_MINING_ONBOARDING, Codes::HVX_MINING, PanelNames::MINING),
            Tour("AssetMineOnboard", StoredSettingsConst::ASSET_MINING_ONBOARDING, Codes::ASSET_MINING,
                 PanelNames::MINING),
        };
    }

    // --- And back ---

    /// By the key or the button, as it comes. The cards of farm objects have only the button, in the tray below them.
    void Close(const Way& way) {
        if (way.panel == PanelNames::SHED_FEEDING)
            host.Tap("AssetOptionsUi.closeBtn");
        else if (chance() % 2)
            host.Key("Escape");
        else
            host.Tap(std::string(way.panel) + ".closeBtn");
        host.Advance(500ms);
        EXPECT_FALSE(PanelRegistry::IsAnyOpen());
        PanelRegistry::CloseAll();
        if (host.IsVisible("Lobby.farmNowButton")) farmer.TapAndWait("Lobby.farmNowButton");
        host.UntilVisible("BottomSwipeMenuUi.swipeUpBtn");
    }

    // --- What is left behind ---

    static size_t CountObjects(const GameObject& object) {
        size_t count = 1;
        for (size_t i = 0; i < object.ChildCount(); ++i) count += CountObjects(*object.Child(i));
        return count;
    }
    static size_t CountObjects() {
        size_t count = 0;
        for (const GameObject* root : World::Get().Roots()) count += CountObjects(*root);
        return count;
    }
    static double Megabytes() {
#if __has_feature(address_sanitizer)
        return double(__sanitizer_get_current_allocated_bytes()) / 1e6;
#else
        return double(mallinfo2().uordblks) / 1e6;
#endif
    }

    TestHost host;
    Farmer farmer{host};
    std::mt19937 chance{7};  // always the same
};

TEST_P(PanelsTest, OpenByEveryWayAndLeaveNothingBehind) {
    for (const char* tour :
         {StoredSettingsConst::HVX_MINING_ONBOARDING, StoredSettingsConst::ASSET_MINING_ONBOARDING,
          StoredSettingsConst::PLAYERFARM_MILL_ONBOARDING, StoredSettingsConst::SH_HOUSE_ONBOARDING}) {
        host.SetSetting(tour, 1);
    }
    farmer.ComeHome();
    std::vector<Way> ways = AllWays();
    constexpr int rounds = 20;
    size_t objects = 0;
    double megabytes = 0;
    for (int round = 0; round < rounds; ++round) {
        std::ranges::shuffle(ways, chance);
        for (const Way& way : ways) {
            SCOPED_TRACE(fmt::format("round {}: {}", round, way.name));
            way.go();
            host.Advance(500ms);
            EXPECT_TRUE(PanelRegistry::IsOpen(way.panel));
            Close(way);
        }
        host.server.ForgetRequests();
        host.Outside();
        if (round > 0) continue;
        objects = CountObjects();  // each panel has made its lists
        megabytes = Megabytes();
    }
    EXPECT_LT(CountObjects(), objects + 100);
    EXPECT_LT(Megabytes(), megabytes + 1);
}

INSTANTIATE_TEST_SUITE_P(Sizes, PanelsTest, testing::Values(std::pair(1280, 720), std::pair(2400, 1080)));

}  // namespace
}  // namespace harvale
