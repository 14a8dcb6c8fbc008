#include "engine/text/DateTime.h"

#include <gtest/gtest.h>

namespace harvale {
namespace {

const DateTime morning(2024, 5, 1, 10, 20, 30);

TEST(DateTime, WrittenForms) {
    const DateTime evening(2024, 11, 9, 21, 5, 7), midnight(2024, 5, 1), noon(2024, 5, 1, 12);
    const std::tuple<DateTime, std::string_view, const char*> cases[] = {
        {morning, date_form::general, "5/1/2024 10:20:30 AM"},
        {evening, date_form::general, "11/9/2024 9:05:07 PM"},
        {midnight, date_form::general, "5/1/2024 12:00:00 AM"},
        {noon, date_form::longTime, "12:00:00 PM"},
        {morning, date_form::shortDate, "5/1/2024"},
        {morning, date_form::longDate, "Wednesday, May 1, 2024"},
        {morning, date_form::server, "2024-05-01 10:20:30"},
        {morning, date_form::iso8601, "2024-05-01T10:20:30"},
        {morning.AddSeconds(0.25), date_form::iso8601, "2024-05-01T10:20:30.25"},
        {morning.AddSeconds(0.25), "s.fffZ", "30.250Z"},
        {evening, "dddd, MMM dd, yyyy ", "Saturday, Nov 09, 2024 "},
        {morning, "dd MMM yy", "01 May 24"},
        {evening, "dd MMM yyyy", "09 Nov 2024"},
        {evening, "dd MMMM yyyy", "09 November 2024"},
        {evening, "dd-MMM-yy", "09-Nov-24"},
        {DateTime(2005, 1, 2), "dd MMM y", "02 Jan 5"},
        {evening, "dd/MM/yy", "09/11/24"},
        {evening, "dd/MM/yyyy", "09/11/2024"},
        {evening, "HH:mm:ss", "21:05:07"},
        {evening, "HH:mm", "21:05"},
        {evening, "ddd h", "Sat 9"},
        {DateTime(), date_form::general, "1/1/0001 12:00:00 AM"},
    };
    for (const auto& [date, pattern, text] : cases) EXPECT_EQ(date.Text(pattern), text);
}

TEST(DateTime, ReadsAllFormsThatOccur) {
    const DateTime day(2024, 5, 1);
    const std::pair<const char*, DateTime> cases[] = {
        {"5/1/2024 10:20:30 AM", morning},
        {"05/01/2024 10:20:30", morning},
        {"5/1/2024 12:00:00 AM", day},
        {"5/1/2024 12:05 pm", DateTime(2024, 5, 1, 12, 5)},
        {"2024-05-01 10:20:30", morning},
        {"2024-05-01T10:20:30", morning},
        {"2024-05-01T10:20:30.250", morning.AddSeconds(0.25)},
        {"2024-05-01T10:20:30.250123456Z", morning.AddSeconds(0.250123)},
        {"2024-05-01T10:20:30Z", morning},
        {"2024-05-01T12:20:30+02:00", morning},
        {"2024-05-01 04:50:30 -0530", morning},
        {"2024-04-30T23:20:30-11", morning},
        {"2024-05-01", day},
        {" 5/1/2024 ", day},
        {"5/1/24", day},
        {"5/1/99", DateTime(1999, 5, 1)},
        {"Wednesday, May 1, 2024", day},
        {"01-May-24", day},
        {"01 May 2024", day},
        {"Wed, 01 May 2024 10:20:30 GMT", morning},
    };
    for (const auto& [text, date] : cases)
        EXPECT_EQ(DateTime::Parse(text), date) << text << " read as " << DateTime::Parse(text).Text();
}

TEST(DateTime, UnreadableTextsGiveTheEarliestDate) {
    for (const char* text :
         {"", "soon", "2024-13-01", "2023-02-29", "13/1/2024", "2024-05-01 25:00:00", "10:20:30", "2024-05",
          "5/1/2024 13:00:00 PM", "2024-05-01 10:", "1714558830", "2024-05-01 10:20:30 XY", "2024-05-01T10:20:30+99:00",
          "1-2-3-4", "May May 1, 2024", "2024-05-01 10:20:30 7"}) {
        EXPECT_TRUE(DateTime::Parse(text).IsEarliest()) << text;
    }
}

TEST(DateTime, StrictFormTakesNothingElse) {
    EXPECT_EQ(DateTime::ParseExact("2024-05-01 10:20:30"), morning);
    for (const char* text : {"2024-05-01T10:20:30", "2024-05-01", "2024-5-1 10:20:30", " 2024-05-01 10:20:3",
                             "2024-02-30 10:20:30", "2024-05-01 10:20:30Z", "2024-05-01 24:00:00", ""}) {
        EXPECT_FALSE(DateTime::ParseExact(text)) << text;
    }
}

TEST(DateTime, Arithmetic) {
    EXPECT_EQ(morning.AddDays(-1) - morning, Duration{-86'400'000'000});
    EXPECT_EQ((DateTime(2024, 3, 1) - DateTime(2024, 2, 1)).Days(), 29);
    EXPECT_EQ((morning.AddMinutes(90) - morning).Hours(), 1.5);
    EXPECT_EQ(morning.StartOfDay(), DateTime(2024, 5, 1));
    EXPECT_EQ(DateTime().AddDays(-1), DateTime());
    EXPECT_EQ(morning.AddSeconds(1e300).Year(), 9999);
    EXPECT_EQ(DateTime(2024, 4, 31), DateTime());
    EXPECT_LT(morning, morning.AddSeconds(0.001));
}

TEST(DateTime, UnixTime) {
    EXPECT_EQ(morning.UnixSeconds(), 1714558830);
    EXPECT_EQ(DateTime::FromUnixMilliseconds(1714558830250), morning.AddSeconds(0.25));
    EXPECT_EQ(DateTime::FromUnixMilliseconds(0), DateTime(1970, 1, 1));
    EXPECT_EQ(DateTime::FromUnixMilliseconds(-1).UnixMilliseconds(), -1);
    EXPECT_EQ(DateTime::FromUnixMilliseconds(INT64_MIN), DateTime());
}

}  // namespace
}  // namespace harvale
