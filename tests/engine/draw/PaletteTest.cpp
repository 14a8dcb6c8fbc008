#include "engine/draw/Palette.h"

#include <gtest/gtest.h>

namespace harvale {
namespace {

TEST(Palette, ReadsNamesAndHexValues) {
    const std::pair<const char*, std::optional<Color>> cases[] = {
        {"grass", Color::FromHex(0xA9CE63)},
        {"#A9CE63", Color::FromHex(0xA9CE63)},
        {"#0F2C2480", Color::FromHex(0x0F2C24, 128 / 255.0F)},
        {"Grass", std::nullopt},
        {"", std::nullopt},
        {"#", std::nullopt},
        {"#12345", std::nullopt},
        {"#12345G", std::nullopt},
        {"#-12345", std::nullopt},
    };
    for (const auto& [text, color] : cases) EXPECT_EQ(Palette::Read(text), color) << text;
    EXPECT_FALSE(Palette::Find("#A9CE63"));
}

}  // namespace
}  // namespace harvale
