// The news panel and the two bells that lead to it.

#include "core/HV_Timer.h"
#include "core/PanelRegistry.h"
#include "core/PopupPanel.h"
#include "core/constants/PanelNames.h"
#include "engine/scene/World.h"
#include "host/TestHost.h"
#include "hud/FloatingUIHandler.h"
#include "lobby/news/InGameNotificationUi.h"
#include "lobby/news/NewsEventsPanelUi.h"

namespace harvale {
namespace {

class NewsTest : public testing::Test {
protected:
    NewsTest() : host({.hasSession = true}) {
        host.GoToFarm();
        host.Advance(1s);
    }

    static void Notify(const std::string& title, PopupActionType action = PopupActionType::INFO) {
        PopupPanel::instance()->AddPopupMessageToQueue({.message = "...",
                                                        .messageType = PopupMessageType::WARNING,
                                                        .title = title,
                                                        .isActionRequired = true,
                                                        .actionType = action});
    }
    bool Swings(const Ref<GameObject>& icon) {
        host.Frames(5);
        const Vec3 before = icon->transform.LocalEulerAngles();
        host.Frames(5);
        return icon->transform.LocalEulerAngles() != before;
    }
    static Ref<GameObject> BellOn(const std::string& name) {
        for (const Ref<InGameNotificationUi>& bell : World::Get().FindAll<InGameNotificationUi>(true)) {
            if (bell->object().name() == name) return bell->object().Find("Face/Icon");
        }
        return {};
    }
    static std::string News(const char* header, const char* type, int secondsLeft) {
        const DateTime end = HV_Timer::instance()->GetCurrentTime().AddSeconds(secondsLeft);
        return fmt::format(R"({{"header":"{}","type":"{}","endTime":"{}"}})", header, type,
                           end.Text(date_form::server));
    }
    std::string Shown(const std::string& tab) {
        std::string words;
        const JsonValue list = host.Do({{"do", "list"}, {"at", tab}, {"visible", true}});
        for (const JsonValue& element : list["elements"].Items()) {
            if (element["at"].AsText().ends_with("HeaderTxt")) words += element["text"].AsText() + "|";
        }
        return words;
    }
    TestHost host;
};

TEST_F(NewsTest, NoticesRingTheBellThatThePlayerSees) {
    const Ref<GameObject> farmBell = BellOn("NotificationBellButton"), lobbyBell = BellOn("LobbyBell");
    Notify("First");
    EXPECT_TRUE(Swings(farmBell));
    EXPECT_FALSE(Swings(lobbyBell));
    FloatingUIHandler::instance()->GoToLobby();
    host.Advance(1s);
    Notify("Second");
    EXPECT_TRUE(Swings(lobbyBell));
    EXPECT_FALSE(Swings(farmBell));
    EXPECT_EQ(host.Text("InGameNotificationUi{0}.notificationCountText"), "2");
    EXPECT_EQ(host.Text("InGameNotificationUi{1}.notificationCountText"), "2");

    // The newest notice stands on top. Dismissed notices disappear, and with the last one the badges on the bells.
    PanelRegistry::Open(PanelNames::NEWS);
    host.Advance(1s);
    host.Tap("NewsEventsPanelUi.farmNotificationsBtn");
    EXPECT_EQ(host.Text("NewsEventsPanelUi.farmNotificationHolder/0/Words/HeaderTxt"), "Second");
    host.Tap("NewsEventsPanelUi.farmNotificationHolder/0/DismissBtn");
    host.Frames(2);
    EXPECT_EQ(host.Text("NewsEventsPanelUi.farmNotificationHolder/0/Words/HeaderTxt"), "First");
    host.Tap("text:Got it!");
    host.UntilVisible("NewsEventsPanelUi.farmTabEmpty");
    EXPECT_FALSE(host.IsVisible("InGameNotificationUi{0}.notificationCountHolder"));
    EXPECT_TRUE(PanelRegistry::IsOpen(PanelNames::NEWS));
}

TEST_F(NewsTest, AnActionLeadsToItsPanelInPlaceOfThisOne) {
    int answers = 0;
    PopupPanel::instance()->ShowDialogue({.actionType = PopupActionType::CONVERT});
    PopupPanel::instance()->ShowDialogue({.actionType = PopupActionType::CUSTOM,
                                          .title = "A question",
                                          .actBtnTxt = "Yes",
                                          .lrnBtnTxt = "Okay",
                                          .callBack1 = [&] { answers += 1; },
                                          .callBack2 = [&] { answers += 10; }});
    NewsEventsPanelUi::instance()->OpenFarmPanel();
    host.Advance(1s);
    host.Tap("NewsEventsPanelUi.farmNotificationHolder/0/DismissBtn");
    EXPECT_EQ(answers, 10);
    host.Frames(2);
    host.Tap("text:Convert Now");
    host.Advance(1s);
    EXPECT_FALSE(PanelRegistry::IsOpen(PanelNames::NEWS));
    EXPECT_TRUE(PanelRegistry::IsOpen(PanelNames::MINING));
    EXPECT_EQ(NewsEventsPanelUi::instance()->GetFarmNotificationCount(), 0);
}

TEST_F(NewsTest, OffersWithTheSameHeadingStandSideBySide) {
    for (const char* producer : {"well", "lake"}) {
        PopupPanel::instance()->ShowDialogue({.actionType = PopupActionType::CUSTOM,
                                              .title = "Be water efficient!",
                                              .bdy = fmt::format("Get a {}", producer),
                                              .actBtnTxt = "Visit Exchange"});
    }
    NewsEventsPanelUi::instance()->OpenFarmPanel();
    host.Advance(1s);
    EXPECT_EQ(NewsEventsPanelUi::instance()->GetFarmNotificationCount(), 2);
    EXPECT_EQ(host.Text("NewsEventsPanelUi.farmNotificationHolder/0/Words/SubTxt"), "Get a lake");
    EXPECT_EQ(host.Text("NewsEventsPanelUi.farmNotificationHolder/1/Words/SubTxt"), "Get a well");
}

TEST_F(NewsTest, ANoticeIsThereOnceAndGoesWhenItsReasonHasGone) {
    bool isFed = false;
    for (int hour = 0; hour < 2; ++hour) {
        PopupPanel::instance()->ShowDialogue({.actionType = PopupActionType::FEED, .isOver = [&] { return isFed; }});
    }
    Notify("Something else");
    host.Advance(6s);
    EXPECT_EQ(NewsEventsPanelUi::instance()->GetFarmNotificationCount(), 2);
    isFed = true;
    host.Advance(6s);
    EXPECT_EQ(NewsEventsPanelUi::instance()->GetFarmNotificationCount(), 1);
}

TEST_F(NewsTest, ShowWhatIsNotOverYetOnItsOwnTab) {
    const std::string list = News("just over", "news", -30) + "," + News("over", "news", -120) + "," +
                             News("fair", "events", 3600) + "," + News("other", "offer", 3600) + "," +
                             R"({"header":"endless","type":"news"})";
    host.server.Answer("api/v1/game/news_events", "[" + list + "]");
    PanelRegistry::Open(PanelNames::NEWS);
    host.UntilVisible("text:just over");
    host.Advance(1s);  // until the panel has popped open
    EXPECT_EQ(Shown("/GameScene/Interface"), "just over|");
    EXPECT_EQ(host.Text("NewsEventsPanelUi.serverTabs[1]/Rows/Content/0/Words/HeaderTxt"), "fair")
        << "its picture comes before the player turns to it";
    host.Tap("NewsEventsPanelUi.eventsBtn");
    host.UntilVisible("text:fair");
    EXPECT_EQ(Shown("/GameScene/Interface"), "fair|");
}

TEST_F(NewsTest, ComeOnceHoweverOftenTheyAreAskedFor) {
    host.server.Fail("api/v1/game/news_events");
    PanelRegistry::Open(PanelNames::NEWS);
    host.UntilVisible("text:Try again");
    host.server.Hold("api/v1/game/news_events", 2);
    host.Tap("text:Try again");
    host.Advance(500ms);
    host.Tap("NewsEventsPanelUi.eventsBtn");
    host.Advance(500ms);
    host.Tap("NewsEventsPanelUi.newsBtn");
    host.Release("api/v1/game/news_events");
    host.UntilVisible("text:What is corn worth?");
    host.Advance(1s);
    const std::string news = Shown("/GameScene/Interface");
    EXPECT_EQ(std::ranges::count(news, '|'), 4) << news;
}

}  // namespace
}  // namespace harvale
