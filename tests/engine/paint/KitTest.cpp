// Atlas, icons, styles, pictures and QR codes.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <set>

#include "engine/draw/Palette.h"
#include "engine/paint/Icons.h"
#include "engine/paint/Look.h"
#include "engine/paint/Picture.h"
#include "engine/paint/QrCode.h"
#include "host/ExpectedFault.h"

namespace harvale {
namespace {

class KitTest : public testing::Test {
protected:
    CapturedLog log;
};

TEST_F(KitTest, AtlasGrowsAndStartsAnewWhenItIsFull) {
    Atlas atlas(512);
    const uint32_t generation = atlas.Generation();
    const std::vector<uint32_t> picture(100 * 100, 0xFF0000FF);
    std::set<std::pair<int, int>> corners;
    while (const auto place = atlas.Add(100, 100, picture)) {
        EXPECT_TRUE(corners.insert({place->x / 101, place->y / 101}).second) << "two pictures share a place";
        EXPECT_EQ(atlas.Pixels()[size_t(place->y + 99) * Atlas::WIDTH + place->x + 99], 0xFF0000FF);
    }
    EXPECT_EQ(corners.size(), 20u * 5);
    EXPECT_EQ(atlas.Height(), 512);
    EXPECT_EQ(atlas.Generation(), generation) << "places stay valid to the end of the frame";
    atlas.EmptyWhenFull();
    EXPECT_NE(atlas.Generation(), generation);
    EXPECT_TRUE(atlas.Add(100, 100, picture));
}

TEST_F(KitTest, IconsCutHolesAndRefuseWhatTheyCannotRead) {
    Atlas atlas;
    Icons icons(atlas);
    EXPECT_TRUE(icons.Read("# remark\n\ndoor: r 0 0 64 64 0 tint; c 32 32 10 hole; c 32 32 4 barnRed\n"));
    const auto pixels = DrawIcon(*icons.Find("door"), 64, false);
    const auto alphaAt = [&](int x, int y) { return pixels[size_t(y) * 64 + x] >> 24; };
    EXPECT_EQ(alphaAt(2, 2), 255u);
    EXPECT_EQ(alphaAt(32, 25), 0u) << "what lies behind shows";
    EXPECT_EQ(alphaAt(32, 32), 255u);

    for (const char* bad : {"a r 0 0 1 1 0 tint", "a: r 0 0 1 tint", "a: x 1 2 3 tint", "a: c 1 2 3 noColor",
                            "a: p 1,2 3,4 tint", "a: c 1 2 3", "a: c 1 2 3 tint tint"}) {
        EXPECT_FALSE(icons.Read(bad)) << bad;
        EXPECT_NE(log.Text().find(bad), std::string::npos) << "the log names the line";
    }
    EXPECT_EQ(icons.Find("a"), nullptr);
    EXPECT_EQ(icons.Image("a", 64, false), nullptr);
}

TEST_F(KitTest, StylesBuildOnOthersAndSayWhatIsWrong) {
    Look look;
    EXPECT_TRUE(look.Read(R"({
        "shadows": {"soft": [6, 14, "forestDeep 22%"]},
        "boxes": {
            "button": {"corners": 28, "lip": 8, "shadow": "soft", "states": {"pressed": {"lip": 2, "shadow": null}}},
            "button.marigold": {"like": "button", "fill": ["marigoldTop", "marigoldLow"]}},
        "texts": {"title": {"font": "Quicksand", "size": 52}, "title.small": {"like": "title", "size": 40}}})"));
    const BoxStyle& normal = look.Box("button.marigold");
    EXPECT_EQ(normal.last, Palette::Get("marigoldLow"));
    EXPECT_EQ(normal.lip, 8);
    EXPECT_FLOAT_EQ(normal.shadow.color.a, 0.22f);
    const BoxStyle& pressed = look.Box("button.marigold", "pressed");
    EXPECT_EQ(pressed.last, Palette::Get("marigoldLow"));
    EXPECT_EQ(pressed.lip, 2);
    EXPECT_EQ(pressed.shadow.color.a, 0);
    EXPECT_EQ(&look.Box("button.marigold", "sleeping"), &normal) << "an unknown state looks normal";
    EXPECT_EQ(look.Text("title.small").font, Font::Quicksand);

    const std::pair<const char*, const char*> faults[] = {{R"({"boxes": {"a": {"fill": "reddish"}}})", "reddish"},
                                                          {R"({"boxes": {"a": {"colour": "ink"}}})", "colour"},
                                                          {R"({"boxes": {"a": {"like": "b"}}})", "none of this name"},
                                                          {R"({"boxes": {"a": {"like": "a"}}})", "builds on itself"},
                                                          {R"({"boxes": {"a": {"shadow": "long"}}})", "long"},
                                                          {"{", "styles cannot be read"}};
    for (const auto& [json, complaint] : faults) {
        log.lines.clear();
        EXPECT_FALSE(look.Read(json)) << json;
        EXPECT_NE(log.Text().find(complaint), std::string::npos) << log.Text();
    }
}

TEST_F(KitTest, TheGamesOwnFilesAreFine) {
    Look look;
    EXPECT_TRUE(look.Load("assets/look/styles.json")) << log.Text();
    Atlas atlas;
    Icons icons(atlas);
    EXPECT_TRUE(icons.Load("assets/icons/icons.txt")) << log.Text();
}

TEST_F(KitTest, LargePicturesAreHalvedOrQuartered) {
    const struct {
        int width, height, largest, newWidth, newHeight;
    } cases[] = {{300, 200, 0, 300, 200},
                 {300, 200, 300, 300, 200},
                 {301, 200, 300, 150, 100},
                 {40, 1600, 300, 20, 800},
                 {1601, 3, 300, 400, 1}};
    for (const auto& c : cases) {
        const Bitmap small = LimitSize(Bitmap(c.width, c.height), c.largest);
        EXPECT_EQ(small.width, c.newWidth) << c.width;
        EXPECT_EQ(small.height, c.newHeight) << c.height;
    }
    Bitmap half(2, 2);
    const uint8_t red[] = {255, 0, 0, 255};
    std::copy_n(red, 4, half.At(0, 0));
    std::copy_n(red, 4, half.At(1, 1));
    const Bitmap pixel = LimitSize(half, 1);
    EXPECT_EQ(pixel.pixels, (std::vector<uint8_t>{255, 0, 0, 127})) << "clear pixels do not darken the others";
}

TEST_F(KitTest, QrCodesHaveTheirFreeBorder) {
    const auto code = DrawQrCode("TFarmDemoAddress");
    ASSERT_TRUE(code);
    const auto isDark = [&](int x, int top) { return code->ColorAt(x, code->height - 1 - top).r < 0.5f; };
    EXPECT_FALSE(isDark(3, 3));
    for (int i = 4; i < 11; ++i) EXPECT_TRUE(isDark(i, 4)) << "the corner mark is seven modules wide";
    EXPECT_FALSE(isDark(11, 4));
    EXPECT_FALSE(DrawQrCode(""));
    EXPECT_FALSE(DrawQrCode(std::string(5000, 'x')));
}

}  // namespace
}  // namespace harvale
