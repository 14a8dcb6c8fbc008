#include "lobby/news/PopupStack.h"

#include "host/TestHost.h"
#include "lobby/news/PopupCard.h"

namespace harvale {
namespace {

class PopupStackTest : public testing::Test {
protected:
    PopupStackTest() {
        host.GoToFarm();
        host.Advance(2s);
    }
    void OpenStack() {
        host.Tap("/GameScene/Interface/Corner/OlderPanels/StackButton");
        host.UntilVisible(cards);
    }
    int64_t Count() { return host.Read(cards)["children"].AsInteger(); }
    void Drag(double from, double to, double seconds) {
        host.Do({{"do", "drag"}, {"from", host.Spot(from, 0.55)}, {"to", host.Spot(to, 0.55)}, {"seconds", seconds}});
        host.Advance(2s);
    }

    const std::string cards = "PopupStack.popupStackHolder";
    TestHost host{{.hasSession = true, .scene = "OlderFarm"}};
};

TEST_F(PopupStackTest, AFlickTakesOneCardOffAndASlowDragLetsItSlideBack) {
    OpenStack();
    EXPECT_EQ(Count(), 3);
    const JsonValue place = host.Read(cards + "/2")["screen"];
    Drag(0.5, 0.53, 4);
    EXPECT_EQ(Count(), 3);
    EXPECT_NEAR(host.Read(cards + "/2")["screen"].Items()[0].AsNumber(), place.Items()[0].AsNumber(), 1);

    Drag(0.5, 0.7, 0.2);
    EXPECT_EQ(Count(), 2);
    Drag(0.5, 0.3, 0.2);
    Drag(0.5, 0.3, 0.2);
    EXPECT_FALSE(host.IsVisible(cards));
    EXPECT_EQ(host.Toast(), "No new notification");
    EXPECT_FALSE(host.IsVisible("NewsEventsPanelUi.countHolder")) << "the bell never counted them";
}

TEST_F(PopupStackTest, TheButtonOfACardLeadsOnAndATapBesideThemCloses) {
    PopupStack::instance()->AddCard()->InitPopupMessageCard({.message = "Your barn is full",
                                                             .messageType = PopupMessageType::WARNING,
                                                             .title = "A reminder",
                                                             .isActionRequired = true,
                                                             .actionType = PopupActionType::INFO});
    OpenStack();
    EXPECT_EQ(host.Text(cards + "/3/Words/HeaderTxt"), "A reminder");
    EXPECT_FALSE(host.IsVisible(cards + "/0")) << "three show";
    host.Tap("text:Got it!");
    host.UntilGone(cards);
    OpenStack();
    EXPECT_EQ(Count(), 3);
    host.TapAt(0.05, 0.08);
    host.UntilGone(cards);
}

}  // namespace
}  // namespace harvale
