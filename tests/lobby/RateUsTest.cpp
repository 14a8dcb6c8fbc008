// Players who come every day are asked for a rating.

#include "core/constants/StoredSettingsConst.h"
#include "host/TestHost.h"
#include "lobby/rating/RateUsRules.h"
#include "server/records/Settings.h"

namespace harvale {
namespace {

TEST(RateUs, CountsDaysInARowAndRespectsAnswers) {
    const DateTime today(2024, 5, 10), never;
    const struct {
        int counter;
        DateTime last;
        int expected;
    } visits[] = {
        {0, never, 1}, {1, today.AddDays(-1), 2}, {2, today, 2}, {5, today.AddDays(-2), 1}, {3, today.AddDays(1), 3}};
    for (const auto& visit : visits) EXPECT_EQ(CountVisit(visit.counter, visit.last, today), visit.expected);

    RateUsConfig rules;
    rules.remind_me_later_time = 2;
    rules.rate_us_cool_off_time_in_days = 90;
    const auto may = [&](int ratedBefore, int laterBefore) {
        const auto day = [&](int before) { return before < 0 ? never : today.AddDays(-before); };
        return MayAskAgain(day(ratedBefore), day(laterBefore), today, rules);
    };
    EXPECT_TRUE(may(-1, -1));
    EXPECT_FALSE(may(-1, 1));
    EXPECT_TRUE(may(-1, 2));
    EXPECT_FALSE(may(89, 5));
    EXPECT_FALSE(may(90, 1)) << "his last answer was \"later\"";
    EXPECT_TRUE(may(90, 2));
}

/// Starts the game on the third day in a row, and waits until the player is asked for a rating.
void ComeAgain(TestHost& host) {
    host.SetSetting(RateUsConst::RATE_US_DAYS_COUNTER, 2);
    const DateTime yesterday = DateTime::FromUnixMilliseconds(host.server.Now() * 1000).AddDays(-1);
    host.SetSetting(RateUsConst::RATE_US_LAST_APP_OPENED_DATE, yesterday.StartOfDay().Text());
    host.UntilScene("GameScene");
    host.UntilGone("LoadGameData.bgImage");
    host.UntilVisible("RateUsPanel.noBtn");
    host.Advance(1s);
}

TEST(RateUs, AsksOnTheThirdDayAndLeadsToTheForm) {
    TestHost host{{.hasSession = true}};
    ComeAgain(host);
    host.Tap("RateUsPanel.noBtn");
    host.Advance(1s);
    host.Outside();
    host.Tap("RateUsPanel.feedbackBtn");
    EXPECT_NE(host.Outside().ToJson().find("pages/feedback"), std::string::npos);
    EXPECT_EQ(host.Setting(RateUsConst::RATE_US_DAYS_COUNTER).AsInteger(), 3);
}

TEST(RateUs, TheStoreAsksOnAPhoneAndElsewhereItsPageOpens) {
    for (const auto& [platform, told] :
         {std::pair(PlatformKind::Android, R"("to":"review")"), {PlatformKind::WebGl, "app?id="}}) {
        TestHost host{{.platform = platform, .hasSession = true}};
        ComeAgain(host);
        host.Tap("RateUsPanel.yesBtn");
        host.Advance(1s);
        host.Outside();
        host.Tap("RateUsPanel.rateNowBtn");
        EXPECT_NE(host.Outside().ToJson().find(told), std::string::npos) << int(platform);
    }
}

}  // namespace
}  // namespace harvale
