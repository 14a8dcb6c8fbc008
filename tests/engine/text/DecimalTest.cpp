#include "engine/text/Decimal.h"

#include <gtest/gtest.h>

namespace harvale {
namespace {

// Only integers convert implicitly. Otherwise a `double` of 3.3 could become 3 unnoticed.
static_assert(std::is_convertible_v<int64_t, Decimal> && !std::is_convertible_v<double, Decimal>);

TEST(Decimal, KeepsItsPlaces) {
    EXPECT_EQ((Decimal(0.25) * 10).Text(), "2.50");
    EXPECT_EQ(NumberText(Decimal(0.25) * 10), "2.5");
    EXPECT_EQ((Decimal(0.1f) * Decimal(3.0f)).Text(), "0.3");
    EXPECT_EQ((Decimal(1.234567f) * Decimal(0.9876543f)).ToDouble(), 1.2193254061881);
    EXPECT_EQ((Decimal(-0.05) * 3).Text(), "-0.15");
    EXPECT_EQ(Decimal::Parse("1.500")->Places(), 3);
    EXPECT_EQ(Decimal::Parse("1.50")->Places(), 2);
    EXPECT_EQ(Decimal::Parse("-0.015")->Text(), "-0.015");
    EXPECT_EQ(Decimal::Parse("12.")->Text(), "12");
    for (const char* text : {"", "-", ".", "1,5", "1.2.3", "1e5", "12345678901234567890123456789"}) {
        EXPECT_FALSE(Decimal::Parse(text)) << text;
    }
}

TEST(Decimal, SumsAreExact) {
    const auto of = [](const char* text) { return *Decimal::Parse(text); };
    EXPECT_EQ((of("46.35") + of("32.89") + of("20.76")).Text(), "100.00");
    EXPECT_EQ((of("1") - of("0.001")).Text(), "0.999");
    EXPECT_FALSE(of("100.00").IsBelow(100));
    EXPECT_TRUE(of("99.99").IsBelow(100));
    EXPECT_TRUE(of("-1").IsBelow(of("0.5")));
    const Decimal longest = of("9999999999999999999999999999");
    EXPECT_EQ((longest + 1).Text(), longest.Text());
    EXPECT_EQ((longest + of("0.4")).Text(), longest.Text());
}

TEST(Decimal, LongProductsLoseTheirLastPlaces) {
    const Decimal third = *Decimal::Parse("0.3333333333333333333333333333");
    EXPECT_EQ((third * 3).Text(), "0.9999999999999999999999999999");
    EXPECT_NEAR((third * third).ToDouble(), 1.0 / 9, 1e-15);
    const Decimal large = *Decimal::Parse("1234567890123456789012345678");
    EXPECT_EQ((large * large).Text(), "9999999999999999999999999999");
    EXPECT_EQ(Decimal(1e300).Text(), "0");
}

}  // namespace
}  // namespace harvale
