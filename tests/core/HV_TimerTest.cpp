#include "core/HV_Timer.h"

#include "core/CoreTest.h"
#include "core/ports/LaunchFacts.h"

namespace harvale {
namespace {

struct HV_TimerTest : CoreTest {
    HV_Timer& timer = Make<HV_Timer>();

    std::string Now() { return timer.GetCurrentTime().Text(date_form::server); }
};

TEST_F(HV_TimerTest, RunsFromTheServersTimeOnceThatIsKnown) {
    Advance(1);
    EXPECT_TRUE(timer.GetCurrentTime().IsEarliest());

    launchFacts->serverTime = "2024-05-01 10:00:00";
    EXPECT_EQ(Now(), "2024-05-01 10:00:00");
    int ticks = 0;
    timer.HV_Time.Add([&](DateTime) { ++ticks; });
    Advance(90);
    EXPECT_EQ(Now(), "2024-05-01 10:01:30");
    EXPECT_GT(ticks, 5000);

    GoTo("Elsewhere");
    Advance(30);
    EXPECT_EQ(HV_Timer::instance()->GetCurrentTime().Text(date_form::server), "2024-05-01 10:02:00");
}

TEST_F(HV_TimerTest, TellsHowLongAgoADateWas) {
    launchFacts->serverTime = "2024-05-03 10:00:00";
    timer.GetCurrentTime();
    EXPECT_EQ(timer.GetCurrentTimeDiffInMin("5/3/2024 9:30:30 AM"), 29);
    EXPECT_EQ(timer.GetCurrentTimeDiffInMin("2024-05-03 10:30:00"), -30);
    EXPECT_EQ(timer.GetCurrentTimeDiffInMin("2024-05-03T09:30:00.000Z"), 30) << "zoned dates are the server's too";
    EXPECT_EQ(timer.GetCurrentTimeDiffInHours("2024-05-03 08:30:00"), 1);
    EXPECT_EQ(timer.GetCurrentTimeDiffInHours("2024-05-03 11:30:00"), 1);
    EXPECT_EQ(timer.GetCurrentTimeDiffInDays("2024-05-01 11:00:00"), 1);
    EXPECT_EQ(timer.GetCurrentTimeDiffInDays("soon"), 739008);
    EXPECT_EQ(timer.GetCurrentTimeDiffInHours("9999-12-31 00:00:00"), INT32_MAX / 60) << "as far as a number goes";
    EXPECT_EQ(HV_Timer::GetTimeDiffInDays("2024-05-01", "2024-04-28"), -3);
    EXPECT_DOUBLE_EQ(timer.GetActivityTimeLeftInMin(DateTime(2024, 5, 3, 10, 1, 30)), 1.5);
    EXPECT_DOUBLE_EQ(timer.GetActivityTimeConsumedInSec(DateTime(2024, 5, 3, 9, 59, 0)), 60);
}

TEST(HV_TimerTexts, WriteLengthsOfTime) {
    struct Case {
        std::string (*text)(double);
        double length;
        const char* expected;
    };
    for (const Case& c : std::initializer_list<Case>{
             {HV_Timer::GetShortTimeInTextFromMin, 1500, "1 days 1 hrs"},
             {HV_Timer::GetShortTimeInTextFromMin, 1440, "1 days"},
             {HV_Timer::GetShortTimeInTextFromMin, 600, "10 hrs"},
             {HV_Timer::GetShortTimeInTextFromMin, 70, "1 hrs 10 mins"},
             {HV_Timer::GetShortTimeInTextFromMin, 59.0 / 60, ""},
             {HV_Timer::GetFormatedTimeFromHours, 1.5, "1h 30m"},
             {HV_Timer::GetFormatedTimeFromHours, 24, "1d 0h"},
             {HV_Timer::GetFormatedTimeFromHours, 0.5, "30m"},
             {HV_Timer::GetShortTimeInMinTextFromHours, 48, "2d "},
             {HV_Timer::GetShortTimeInMinTextFromHours, 49, "2d 1h "},
             {HV_Timer::GetShortTimeInMinTextFromHours, 2, "2h"},
             {HV_Timer::GetShortTimeInMinTextFromMin, 1500, "1d 1h"},
             {HV_Timer::GetShortTimeInMinTextFromMin, 5.5, "5m"},
             {HV_Timer::GetLongTimeInTextFromMin, 59.0 / 60, "59s"},
             {HV_Timer::GetLongTimeInTextFromMin, 1563.1, "1d 2h 3m 6s"},
             {HV_Timer::GetLongTimeInTextFromMin, 60, "1h 0m"},
             {HV_Timer::GetLongTimeInTextFromMin, -5, ""},
             {HV_Timer::GetLongTimeInTextFromMin, std::nan(""), ""},
         }) {
        EXPECT_EQ(c.text(c.length), c.expected) << c.length;
    }
    EXPECT_EQ(HV_Timer::TimeFormatFix("2024-05-01T10:20:30.123Z"), "2024-05-01 10:20:30");
    EXPECT_EQ(HV_Timer::TimeFormatFix("2024-05-01 10:20:30"), "2024-05-01 10:20:30");
}

}  // namespace
}  // namespace harvale
