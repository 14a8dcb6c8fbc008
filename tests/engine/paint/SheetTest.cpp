// Draws every icon on a tile, with its name. All of them together must take no more than 3 draw calls.

#include "Sheet.h"

#include <gtest/gtest.h>

namespace harvale {
namespace {

Rect Inner(const Rect& r, float left, float top, float width, float height) {
    return {r.x + left, r.y + r.height - top - height, width, height};
}

TEST(SheetTest, ShapesLettersAndIconsAreDrawnTogether) {
    const auto device = GraphicsDevice::CreateHeadless(1920, 1080);
    ASSERT_TRUE(device);
    PaintKit kit{"assets"};
    Sheet sheet{kit};
    const auto names = kit.icons.Names();
    float x = 48, top = 60;
    for (const std::string_view name : names) {
        const bool isTinted = kit.icons.Find(name)->isTinted;
        const Rect tile = Sheet::At(x, top, 94, 92);
        if (isTinted)
            sheet.painter.Fill(tile, Palette::Get("forest"), Vec4(24));
        else
            sheet.Box(tile, "card.flat");
        sheet.Icon(name, Inner(tile, 15, 14, 64, 64), "froth");
        sheet.Text(Sheet::At(x - 20, top + 94, 134, 30), std::string(name), "caption", "ink", TextAlign::MiddleCenter);
        x += 141;
        if (x > 1800) x = 48, top += 150;
    }
    EXPECT_GT(names.size(), 50U);
    sheet.Draw(*device, "icons");
    EXPECT_LE(sheet.drawCalls, 3u);
}

}  // namespace
}  // namespace harvale
