#include "engine/text/Text.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace harvale {
namespace {

using testing::ElementsAre;

TEST(Text, Case) {
    EXPECT_EQ(ToLower("FARM Ärger ŁÓDŹ ΑΒΓ ЖУК ĐẮT"), "farm ärger łódź αβγ жук đắt");
    EXPECT_EQ(ToUpper("farm ärger łódź αβγ жук đắt ß"), "FARM ÄRGER ŁÓDŹ ΑΒΓ ЖУК ĐẮT ß");
    EXPECT_TRUE(EqualsIgnoreCase("USDT", "usdt"));
    EXPECT_FALSE(EqualsIgnoreCase("usdt", "usd"));
    EXPECT_TRUE(ContainsIgnoreCase("Golden Apple Tree", "aPPle"));
    EXPECT_LT(CompareIgnoreCase("apple", "Banana"), 0);
    EXPECT_GT(CompareIgnoreCase("apples", "Apple"), 0);
}

TEST(Text, Pieces) {
    EXPECT_EQ(Trim(" \t a b\r\n"), "a b");
    EXPECT_EQ(Trim("  "), "");
    EXPECT_THAT(Split("1,,2", ','), ElementsAre("1", "", "2"));
    EXPECT_THAT(Split("", ','), ElementsAre(""));
    EXPECT_EQ(ReplaceAll("1 days 0 hrs", " 0 hrs", ""), "1 days");
    EXPECT_EQ(ReplaceAll("aaa", "a", "aa"), "aaaaaa");
}

TEST(Text, WholeCharacters) {
    const std::string_view text = "aé€😀";
    EXPECT_EQ(CountCharacters(text), 4u);
    EXPECT_EQ(FirstCharacters(text, 2), "aé");
    EXPECT_EQ(FirstCharacters(text, 9), text);
    size_t at = 0;
    for (const size_t next : {1u, 3u, 6u, 10u, 10u}) EXPECT_EQ(at = NextCharacter(text, at), next);
    std::string_view rest = text;
    std::string copy;
    while (!rest.empty()) AppendCharacter(copy, TakeCharacter(rest));
    EXPECT_EQ(copy, text);
}

TEST(Text, BrokenBytesCountOneByOne) {
    // A lone continuation byte, a truncated character, an overlong slash, half a surrogate pair.
    for (const std::string_view text : {"\x80", "\xE2\x82", "\xC0\xAF", "\xED\xA0\x80"}) {
        EXPECT_EQ(CountCharacters(text), text.size());
        std::string_view rest = text;
        EXPECT_EQ(TakeCharacter(rest), char32_t(0xFFFD));
    }
}

}  // namespace
}  // namespace harvale
