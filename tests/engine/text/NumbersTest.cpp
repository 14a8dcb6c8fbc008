#include "engine/text/Numbers.h"

#include <gtest/gtest.h>

#include <cmath>

namespace harvale {
namespace {

TEST(Numbers, PlainTextOfFloatsHasSevenDigits) {
    const std::pair<float, const char*> cases[] = {
        {12.5f, "12.5"},
        {-3.25f, "-3.25"},
        {0.1f, "0.1"},
        {90, "90"},
        {7, "7"},
        {-0.0f, "0"},
        {1e-5f, "1E-05"},
        {0.0001f, "0.0001"},
        {12345678, "1.234568E+07"},
        {9999999, "9999999"},
        {1.0f / 3, "0.3333333"},
        {1e30f, "1E+30"},
    };
    for (const auto& [value, text] : cases) EXPECT_EQ(NumberText(value), text);
}

TEST(Numbers, PlainTextOfDoublesHasFifteenDigits) {
    const std::tuple<double, const char*, const char*> cases[] = {
        {0.1 + 0.2, "0.3", "0.3"},
        {2.5, "2.5", "2.5"},
        {-0.0, "0", "0"},
        {1234567.891, "1234567.891", "1234567.891"},
        {0.00001, "1E-05", "0.00001"},
        {1e15, "1E+15", "1000000000000000"},
        {100000, "100000", "100000"},
        {-4.2e-7, "-4.2E-07", "-0.00000042"},
    };
    for (const auto& [value, general, plain] : cases) {
        EXPECT_EQ(NumberText(value), general);
        EXPECT_EQ(PlainNumberText(value), plain);
    }
    EXPECT_EQ(NumberText(int64_t(-9000000000)), "-9000000000");
}

TEST(Numbers, Patterns) {
    const std::tuple<double, const char*, const char*> cases[] = {
        {12.345, "0.##", "12.35"},
        {12, "{0:0.##}", "12"},
        {1.005, "0.##", "1.01"},
        {999.999, "0.##", "1000"},
        {0.004, "0.##", "0"},
        {-0.004, "0.##", "0"},
        {-2.5, "0", "-3"},
        {2.5, "0", "3"},
        {0.5, "0", "1"},
        {0.4, "0", "0"},
        {1.23456, "0.####", "1.2346"},
        {1.5, "0.####", "1.5"},
        {1.2, "0.00", "1.20"},
        {0.005, "0.00", "0.01"},
        {0, "0.00", "0.00"},
        {7, "00", "07"},
        {123, "00", "123"},
        {2.04, "{0:0.0}", "2.0"},
        {59.6, "{0:0.}", "60"},
        {1234.5, "{0:N2}", "1,234.50"},
        {-1234567.891, "N2", "-1,234,567.89"},
        {999.995, "N2", "1,000.00"},
        {0.5, "N2", "0.50"},
        {1234567, "#,##0", "1,234,567"},
        {1e18, "0.##", "1000000000000000000"},
    };
    for (const auto& [value, pattern, text] : cases) EXPECT_EQ(FormatNumber(value, pattern), text) << value << pattern;
    EXPECT_EQ(FormatNumber(std::nan(""), "0.00"), "NaN");
}

TEST(Numbers, Rounding) {
    EXPECT_EQ(RoundHalfEven(0.125, 2), 0.12);
    EXPECT_EQ(RoundHalfEven(0.375, 2), 0.38);
    EXPECT_EQ(RoundHalfEven(-0.125, 2), -0.12);
    EXPECT_EQ(RoundHalfEven(2.5), 2);
    EXPECT_EQ(RoundHalfEven(3.5), 4);
    EXPECT_EQ(RoundHalfEven(1e300, 2), 1e300);
    EXPECT_EQ(Truncate(1.7), 1);
    EXPECT_EQ(Truncate(-0.9), 0);
    EXPECT_EQ(Truncate(1e300), INT64_MAX);
    EXPECT_EQ(Truncate(std::nan("")), 0);
}

TEST(Numbers, ReadsOnlyPointsAsDecimals) {
    EXPECT_EQ(ParseNumber("2.5"), 2.5);
    EXPECT_EQ(ParseNumber(" +1e3 "), 1000);
    EXPECT_EQ(ParseNumber("-.5"), -0.5);
    for (const char* text : {"", " ", "1,5", "1,000", "nan", "inf", "0x10", "1.5 USDT", "+-1", "-", "1e999"}) {
        EXPECT_FALSE(ParseNumber(text)) << text;
    }
}

TEST(Numbers, ReadsWholeNumbersThatFit) {
    EXPECT_EQ(ParseInteger(" 0042 "), 42);
    EXPECT_EQ(ParseInteger("-2147483648"), INT32_MIN);
    EXPECT_EQ(ParseInteger<int64_t>("2147483648"), 2147483648);
    for (const char* text : {"", "2147483648", "1.0", "True", "12a", "99999999999999999999"}) {
        EXPECT_FALSE(ParseInteger(text)) << text;
    }
}

}  // namespace
}  // namespace harvale
