// Every control in each of its states, and every icon: the picture to look at after a change of styles or painter.

#include "Sheet.h"

#include <gtest/gtest.h>

namespace harvale {
namespace {

Rect Inner(const Rect& r, float left, float top, float width, float height) {
    return {r.x + left, r.y + r.height - top - height, width, height};
}

class SheetTest : public testing::Test {
protected:
    std::unique_ptr<GraphicsDevice> device = GraphicsDevice::CreateHeadless(1920, 1080);
    PaintKit kit{"assets"};
    Sheet sheet{kit};

    void SetUp() override { ASSERT_TRUE(device); }

    static Rect At(float x, float top, float width, float height) { return Sheet::At(x, top, width, height); }

    void Button(const Rect& rect, const std::string& caption, const std::string& kind, const std::string& state = "") {
        const BoxStyle& style = kit.look.Box(kind, state);
        sheet.painter.Box(rect, style);
        TextStyle text = kit.look.Text(kind.find("small") == std::string::npos ? "button" : "button.small");
        text.color = style.textColor;
        const Rect face = style.Face(rect);
        TextLayout& layout = sheet.texts.emplace_back();
        layout.Update(kit.fonts, caption, text, {face.width, face.height});
        sheet.painter.Text(layout, {face.x, face.y});
    }

    void Buttons() {
        sheet.Text(At(48, 30, 500, 42), "Buttons", "section");
        Button(At(48, 88, 256, 96), "Feed now", "button.marigold");
        Button(At(48, 208, 256, 96), "Feed now", "button.quiet");
        Button(At(48, 328, 256, 96), "Remove", "button.danger");
        Button(At(48, 448, 256, 96), "Visit", "button.forest");
        const std::pair<const char*, const char*> states[] = {
            {"pressed", "Feed now"}, {"focused", "Feed now"}, {"disabled", "Feed now"}, {"busy", ""}};
        float top = 88;
        for (const auto& [state, caption] : states) {
            Button(At(336, top, 256, 96), caption, "button.marigold", state);
            sheet.Text(At(612, top + 12, 200, 60), state, "caption", "", TextAlign::MiddleLeft);
            top += 120;
        }
        const Vec2 middle = At(336, 448, 256, 88).Center();
        sheet.painter.Arc(middle, 16.5f, 7, 0, 360, Palette::Get("ink").WithAlpha(0.2f));
        sheet.painter.Arc(middle, 16.5f, 7, 0, 90, Palette::Get("ink"));
    }

    void SwitchAndSlider() {
        sheet.Text(At(48, 582, 500, 42), "Switch and slider", "section");
        const std::pair<const char*, float> states[] = {{"on", 54}, {"", 6}, {"disabled", 54}};
        float x = 48;
        for (const auto& [state, knob] : states) {
            sheet.Box(At(x, 640, 112, 64), "switch", state);
            sheet.Box(At(x + knob, 646, 52, 52), "switch.knob", state);
            x += 136;
        }
        sheet.Box(At(480, 660, 272, 24), "slider");
        sheet.Box(At(480, 660, 163, 24), "slider.filling");
        sheet.Box(At(611, 640, 64, 64), "slider.knob");
    }

    void Field(float top, const std::string& text, const std::string& state, bool isPlaceholder) {
        const Rect rect = At(800, top, 400, 88);
        sheet.Box(rect, "field", state);
        const char* color = state == "disabled" ? "offText" : isPlaceholder ? "inkSoft" : "ink";
        const TextLayout& layout = sheet.Text(Inner(rect, 27, 0, 346, 88), text, "field", color);
        if (state != "focused") return;
        const Rect caret = layout.CaretAt(layout.CharacterCount());
        sheet.painter.Fill({rect.x + 27 + caret.x + 2, rect.y + 24, 4, 40}, Palette::Get("forest"));
    }

    void Fields() {
        sheet.Text(At(800, 30, 500, 42), "Input fields", "section");
        Field(88, "Farm name", "", true);
        Field(200, "Sunny Acre", "focused", false);
        Field(312, "sunny acre farm 12345", "wrong", false);
        sheet.Text(At(804, 406, 400, 34), "At most 15 letters", "help");
        Field(456, "Locked", "disabled", false);
    }

    void Toast(float top, const std::string& kind, const std::string& icon, const std::string& text) {
        const Rect rect = At(1272, top, 600, 96);
        sheet.painter.TurnedSquare({rect.x + 6, rect.Center().y}, 36, kit.look.Box("toast." + kind).borderColor, 4);
        sheet.Box(rect, "toast." + kind);
        sheet.Box(Inner(rect, 16, 16, 64, 64), "sign." + kind);
        sheet.Icon(icon, Inner(rect, 24, 24, 48, 48), "paper");
        sheet.Text(Inner(rect, 100, 0, 400, 96), text, "toast");
        sheet.Icon("close", Inner(rect, 524, 24, 48, 48), "inkSoft");
    }

    void ToastsAndTabs() {
        sheet.Text(At(1256, 30, 500, 42), "Toasts", "section");
        Toast(88, "success", "check", "24 cobs in your barn");
        Toast(208, "warning", "alert", "Collect some water first");
        Toast(328, "failure", "close", "Server not reachable.\nPlease try again.");
        sheet.painter.Gradient(At(1272, 456, 600, 96), Palette::Get("forestLight"), Palette::Get("forest"),
                               {28, 28, 0, 0});
        sheet.Box(At(1288, 472, 188, 80), "tab", "chosen");
        sheet.Text(At(1288, 472, 188, 80), "Chosen", "tab", "ink", TextAlign::MiddleCenter);
        sheet.Text(At(1476, 472, 190, 80), "Tab", "tab", "tabText", TextAlign::MiddleCenter);
        sheet.Text(At(1666, 472, 190, 80), "Locked", "tab", "tabTextLocked", TextAlign::MiddleCenter);
    }

    void Card(float x, const std::string& name, const std::string& count, const std::string& state) {
        const Rect rect = At(x, 648, 220, 272);
        sheet.Box(rect, "card", state);
        sheet.Box(Inner(rect, 10, 12, 200, 172), "picture.land");
        const char* picture = state == "chosen" ? "fish" : "hero";
        sheet.painter.Icon(picture, Inner(rect, 50, 38, 120, 120), Color{1, 1, 1, state == "disabled" ? 0.45f : 1.0f},
                           state == "disabled");
        sheet.Text(Inner(rect, 20, 194, 120, 68), name, "name", state == "disabled" ? "offText" : "");
        if (state == "disabled") return sheet.Icon("lock", Inner(rect, 170, 212, 32, 32), "offText");
        sheet.Box(Inner(rect, 152, 206, 46, 44), "pill");
        sheet.Text(Inner(rect, 152, 206, 46, 44), count, "pill");
    }

    void Cards() {
        sheet.Text(At(800, 582, 800, 42), "Cards: normal, chosen, locked, loading", "section");
        Card(802, "Pig", "2", "");
        Card(1085, "Goat", "1", "chosen");
        Card(1368, "Horse", "", "disabled");
        const Rect loading = At(1651, 648, 220, 272);
        sheet.Box(loading, "card");
        sheet.Box(Inner(loading, 10, 12, 200, 172), "skeleton");
        sheet.painter.Fill(Inner(loading, 18, 214, 104, 28), kit.look.Box("skeleton").first, Vec4(14));
        sheet.painter.Fill(Inner(loading, 154, 206, 48, 44), kit.look.Box("skeleton").first, Vec4(22));
    }

    void Row(float top, const std::string& icon, const std::string& name, const std::string& caption, bool isChosen) {
        const Rect rect = At(48, top, 616, 104);
        sheet.Box(rect, "row", isChosen ? "chosen" : "");
        sheet.Box(Inner(rect, 12, 12, 80, 80), "picture.goods");
        sheet.Icon(icon, Inner(rect, 20, 20, 64, 64));
        sheet.Text(Inner(rect, 112, 18, 300, 36), name, "name");
        sheet.Text(Inner(rect, 112, 52, 300, 34), caption, "caption", "", TextAlign::MiddleLeft);
        if (isChosen)
            sheet.Icon("check", Inner(rect, 540, 30, 44, 44), "success");
        else
            sheet.Text(Inner(rect, 400, 0, 192, 104), "2.40", "number", "", TextAlign::MiddleRight);
    }

    void RowsAndRest() {
        sheet.Text(At(48, 750, 500, 42), "Rows", "section");
        Row(808, "feed", "Corn feed", "12 in the barn", false);
        Row(936, "harvest", "Apple feed", "Chosen", true);
        const Rect empty = At(800, 952, 576, 96);
        sheet.Box(empty, "empty");
        sheet.Icon("harvest", Inner(empty, 26, 20, 56, 56));
        sheet.Text(Inner(empty, 98, 0, 460, 96), "Nothing here yet. Plant something!", "text.soft", "",
                   TextAlign::MiddleLeft);
        const Rect strip = At(1408, 952, 464, 96);
        sheet.Box(strip, "strip");
        sheet.Text(Inner(strip, 24, 0, 220, 96), "Could not load your barn", "text", "", TextAlign::MiddleLeft);
        Button(Inner(strip, 258, 10, 194, 76), "Try again", "button.small.quiet");
    }
};

TEST_F(SheetTest, EveryControlInEachOfItsStates) {
    Buttons();
    SwitchAndSlider();
    Fields();
    ToastsAndTabs();
    Cards();
    RowsAndRest();
    const Bitmap picture = sheet.Draw(*device, "controls");
    const auto colorAt = [&](int x, int top) { return picture.ColorAt(x, 1079 - top); };
    EXPECT_EQ(colorAt(100, 180), Palette::Get("marigoldLip"));
    EXPECT_EQ(colorAt(60, 672), Palette::Get("success"));
    EXPECT_EQ(colorAt(400, 330), Palette::Get("off"));
    EXPECT_EQ(colorAt(1000, 202), Palette::Get("forest"));
    EXPECT_LE(sheet.drawCalls, 12u) << "shapes and letters are to be drawn together";
}

/// The pieces that lie over the farm, and a popup over them.
TEST_F(SheetTest, HeadsUpDisplayAndPopup) {
    const Rect chip = At(32, 32, 400, 96);
    sheet.Box(chip, "chip");
    sheet.Icon("user", Inner(chip, 8, 8, 72, 72), "froth");
    sheet.Text(Inner(chip, 92, 10, 200, 40), "Sunny Acre", "name", "froth");
    sheet.Box(Inner(chip, 92, 52, 204, 24), "bar");
    sheet.Box(Inner(chip, 96, 56, 125, 16), "bar.filling");
    sheet.Icon("star", Inner(chip, 308, 8, 68, 68));
    sheet.Text(Inner(chip, 308, 12, 68, 68), "12", "pill");
    for (const auto& [icon, x] : {std::pair("bell", 1680.0f), std::pair("home", 1792.0f)}) {
        sheet.Box(At(x, 32, 96, 96), "button.forest");
        sheet.Icon(icon, Inner(At(x, 32, 96, 96), 20, 16, 56, 56), "froth");
    }
    sheet.Box(At(1744, 22, 42, 42), "badge");
    sheet.Text(At(1744, 22, 42, 42), "5", "pill", "paper");

    const Rect tasks = At(32, 160, 344, 344);
    sheet.Box(tasks, "floating");
    sheet.Box(Inner(tasks, 0, 0, 344, 80), "floating.header");
    sheet.Icon("tasks", Inner(tasks, 20, 16, 48, 48), "froth");
    sheet.Text(Inner(tasks, 80, 18, 200, 44), "Tasks", "section", "froth");
    sheet.Text(Inner(tasks, 24, 96, 300, 44), "Corn is ripe", "section");
    sheet.Text(Inner(tasks, 24, 138, 300, 34), "2 fields to harvest", "caption");
    Button(Inner(tasks, 24, 190, 296, 80), "Harvest", "button.small.marigold");
    sheet.Text(Inner(tasks, 24, 280, 296, 48), "See all tasks", "link");

    sheet.Box(At(512, 904, 896, 176), "tray");
    float x = 570;
    for (const char* icon : {"barn", "shop", "mill", "exchange", "mining"}) {
        sheet.Box(At(x, 928, 96, 88), "tile");
        sheet.Icon(icon, At(x + 14, 938, 68, 68));
        sheet.Text(At(x - 30, 1024, 156, 44), icon, "name", "froth", TextAlign::MiddleCenter);
        x += 171;
    }
    sheet.Box(At(672, 820, 576, 64), "hint");
    sheet.Text(At(672, 820, 576, 64), "Tap the moles, not the bombs!", "caption", "froth", TextAlign::MiddleCenter);

    sheet.Box(At(0, 0, 1920, 1080), "shade");
    const Rect popup = At(560, 320, 800, 500);
    sheet.painter.Disc({popup.Center().x, popup.y + popup.height}, 138, kit.look.Box("popup").borderColor);
    sheet.Box(popup, "popup");
    sheet.painter.Disc({popup.Center().x, popup.y + popup.height}, 130, Palette::Get("oat"));
    sheet.painter.Gradient({popup.Center().x - 120, popup.y + popup.height - 120, 240, 240}, Palette::Get("animalsTop"),
                           Palette::Get("animalsLow"), Vec4(120));
    sheet.Icon("feed", {popup.Center().x - 70, popup.y + popup.height - 70, 140, 140});
    sheet.Text(Inner(popup, 40, 140, 720, 60), "Your hens are hungry", "popupTitle");
    sheet.Text(Inner(popup, 40, 200, 720, 40), "Feed them today for <b>fresh eggs</b> <color=orange>tonight</color>.",
               "text.soft", "", TextAlign::MiddleCenter);
    Button(Inner(popup, 80, 360, 280, 96), "Learn more", "button.quiet");
    Button(Inner(popup, 376, 360, 344, 96), "Feed now", "button.marigold");
    const Bitmap picture = sheet.Draw(*device, "pieces", "grass");
    EXPECT_EQ(picture.ColorAt(600, 1079 - 600), Palette::Get("oat")) << "the popup lies over everything";
    EXPECT_LE(sheet.drawCalls, 8u);
}

TEST_F(SheetTest, EveryIcon) {
    const auto names = kit.icons.Names();
    float x = 48, top = 60;
    for (const std::string_view name : names) {
        const bool isTinted = kit.icons.Find(name)->isTinted;
        const Rect tile = At(x, top, 94, 92);
        if (isTinted)
            sheet.painter.Fill(tile, Palette::Get("forest"), Vec4(24));
        else
            sheet.Box(tile, "card.flat");
        sheet.Icon(name, Inner(tile, 15, 14, 64, 64), "froth");
        sheet.Text(At(x - 20, top + 94, 134, 30), std::string(name), "caption", "ink", TextAlign::MiddleCenter);
        x += 141;
        if (x > 1800) x = 48, top += 150;
    }
    EXPECT_GT(names.size(), 50U);
    sheet.Draw(*device, "icons");
    EXPECT_LE(sheet.drawCalls, 3u);
}

}  // namespace
}  // namespace harvale
