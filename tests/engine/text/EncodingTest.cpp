#include "engine/text/Encoding.h"

#include <gtest/gtest.h>

namespace harvale {
namespace {

TEST(Encoding, Percent) {
    EXPECT_EQ(PercentEncode("a-b_c.d~ é/?&=%+\n"), "a-b_c.d~%20%C3%A9%2F%3F%26%3D%25%2B%0A");
    EXPECT_EQ(PercentDecode("a%20%c3%A9%2F"), "a é/");
    EXPECT_EQ(PercentDecode("100%, %zz %4"), "100%, %zz %4");
}

TEST(Encoding, Base64) {
    const std::pair<std::string_view, const char*> cases[] = {
        {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"\xFB\xFF\xFE", "+//+"}, {"foobar", "Zm9vYmFy"}};
    for (const auto& [bytes, text] : cases) {
        EXPECT_EQ(Base64Encode(bytes), text);
        EXPECT_EQ(Base64Decode(text), bytes);
    }
    EXPECT_EQ(Base64Decode("Zm9v\r\nYg"), "foob");
    for (const char* text : {"Z", "Zg=", "Zg===", "Z*==", "Zg==Zg==", "Zm9v="})
        EXPECT_FALSE(Base64Decode(text)) << text;
}

}  // namespace
}  // namespace harvale
