#include "engine/paint/PaintFrame.h"

#include <gtest/gtest.h>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/paint/Painter.h"

namespace harvale {
namespace {

constexpr Color red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1}, white{1, 1, 1, 1}, black{0, 0, 0, 1};

class PaintFrameTest : public testing::Test {
protected:
    static constexpr int SIZE = 100;
    std::unique_ptr<GraphicsDevice> device = GraphicsDevice::CreateHeadless(SIZE, SIZE);
    PaintKit kit{"assets"};
    PaintFrame frame{kit};
    Bitmap picture;

    void SetUp() override {
        ASSERT_TRUE(device);
        Begin();
    }
    void Begin() {
        kit.BeginFrame();
        frame.Begin(SIZE, SIZE);
        frame.SetView(ScreenCanvas(SIZE, SIZE));
    }
    void Draw() {
        device->BeginFrame(white);
        frame.Draw(*device);
        picture = device->ReadPixels();
        device->EndFrame();
    }
    static Mat4 Moved(float x, float y) { return glm::translate(Mat4(1), Vec3(x, y, 0)); }
    PaintList Filled(const Rect& rect, Color color) {
        PaintList list;
        Painter(kit, list, 1).Fill(rect, color);
        return list;
    }
    PaintList Written(const std::string& text, float size = 30) {
        TextLayout layout;
        layout.Update(kit.fonts, text, {.size = size, .color = black, .align = TextAlign::LowerLeft}, {0, 0});
        PaintList list;
        Painter(kit, list, 1).Text(layout);
        return list;
    }
    int CountOf(Color color) const {
        int count = 0;
        for (int i = 0; i < SIZE * SIZE; ++i) count += picture.ColorAt(i % SIZE, i / SIZE) == color;
        return count;
    }
};

TEST_F(PaintFrameTest, LaterListsLieOnTop) {
    const PaintList text = Written("MMMM"), box = Filled({0, 0, 100, 20}, red), other = Filled({0, 0, 100, 20}, green);
    frame.Add(box, Mat4(1));
    frame.Add(text, Moved(0, 50));
    frame.Add(other, Moved(0, 50));
    frame.Add(text, Moved(0, 10));
    Draw();
    EXPECT_EQ(frame.DrawCalls(), 4u) << "the green box has to wait for the text below it";
    EXPECT_EQ(picture.ColorAt(50, 60), green);
    int dark = 0;
    for (int x = 0; x < SIZE; ++x) dark += picture.ColorAt(x, 25).r < 0.3f;
    EXPECT_GT(dark, 10) << "the text over the red box shows";

    Begin();
    const PaintList small = Written("MMMM", 10);
    for (int i = 0; i < 3; ++i) {
        frame.Add(box, Moved(0, float(i) * 30));
        frame.Add(small, Moved(0, float(i) * 30 + 5));
    }
    EXPECT_EQ(frame.DrawCalls(), 2u) << "what does not overlap is drawn together";
}

TEST_F(PaintFrameTest, ClipsCutInsideOutsideAndInEachOther) {
    const PaintList box = Filled({0, 0, 100, 100}, red);
    const ClipId outer = frame.Clip({10, 10, 60, 60}, Mat4(1));
    const ClipId inner = frame.Clip({0, 0, 60, 60}, Moved(40, 40), Vec4(0), outer);
    frame.Add(box, Mat4(1), {.clip = inner});
    Draw();
    EXPECT_EQ(CountOf(red), 30 * 30);
    EXPECT_EQ(picture.ColorAt(40, 69), red);

    Begin();
    frame.Add(box, Mat4(1), {.clip = frame.Clip({20, 20, 60, 60}, Mat4(1), Vec4(30), 0, true)});
    Draw();
    EXPECT_EQ(picture.ColorAt(50, 50), white) << "the hole";
    EXPECT_EQ(picture.ColorAt(23, 23), red) << "the hole is round";
    EXPECT_EQ(picture.ColorAt(5, 50), red);

    Begin();
    const ClipId view = frame.Clip({0, 0, 50, 50}, Mat4(1));
    frame.Add(Written("hidden"), Moved(0, 60), {.clip = view});
    EXPECT_EQ(frame.DrawCalls(), 0u) << "what scrolled out of the view costs nothing";
}

TEST_F(PaintFrameTest, FadesAndFillsUp) {
    const PaintList box = Filled({0, 0, 100, 100}, black);
    frame.Add(box, Mat4(1), {.opacity = 0.5f});
    frame.Add(box, Mat4(1), {.opacity = -1});
    Draw();
    EXPECT_NEAR(picture.ColorAt(50, 50).r, 0.5f, 0.01f);

    PaintList parts;
    Painter painter(kit, parts, 1);
    painter.FillUpTo({0, 0, 50, 50}, 0.4f, false);
    painter.Fill({0, 0, 50, 50}, red);
    painter.FillUpTo({50, 0, 50, 50}, 0.4f, true);
    painter.Fill({50, 0, 50, 50}, green);
    painter.FillSector({25, 75}, 0, 270);
    painter.Fill({0, 50, 50, 50}, blue);
    painter.FillUpTo({50, 50, 50, 50}, 0, true);
    painter.Fill({50, 50, 50, 50}, black);
    Begin();
    frame.Add(parts, Mat4(1));
    Draw();
    EXPECT_EQ(CountOf(red), 20 * 50);
    EXPECT_EQ(CountOf(green), 20 * 50);
    EXPECT_EQ(CountOf(blue), 3 * 25 * 25);
    EXPECT_EQ(picture.ColorAt(10, 90), white) << "the last quarter, before the top";
    EXPECT_EQ(CountOf(black), 0);
}

TEST_F(PaintFrameTest, TextStandsOnWholePixels) {
    const PaintList text = Written("Harvest", 22);
    frame.Add(text, Moved(3, 40));
    Draw();
    const Bitmap sharp = picture;
    Begin();
    frame.Add(text, Moved(3.3f, 40.2f));
    Draw();
    EXPECT_TRUE(picture.pixels == sharp.pixels);
    Begin();
    frame.Add(text, Moved(3.3f, 40.2f), {.isMoving = true});
    Draw();
    EXPECT_FALSE(picture.pixels == sharp.pixels);
}

TEST_F(PaintFrameTest, PicturesAreStretchedTintedAndGrey) {
    Bitmap bitmap(3, 3);
    const uint8_t colors[][4] = {{255, 0, 0, 255}, {0, 255, 0, 255}, {255, 0, 0, 255}};
    for (int y = 0; y < 3; ++y) {
        for (int x = 0; x < 3; ++x) std::copy_n(colors[y == 1 ? x : 0], 4, bitmap.At(x, y));
    }
    auto sliced = std::make_shared<Picture>(std::make_shared<Texture>(bitmap, TextureOptions{.isSmooth = false}));
    sliced->borders = Vec4(1);
    PaintList list;
    Painter painter(kit, list, 1);
    painter.Picture(sliced, {0, 0, 50, 50});
    painter.Picture(sliced, {50, 0, 50, 50}, {.isGrey = true});
    painter.Picture(sliced, {0, 50, 50, 50}, {.tint = {0, 1, 1, 1}});
    painter.Picture(nullptr, {50, 50, 50, 50});
    frame.Add(list, Mat4(1));
    Draw();
    EXPECT_EQ(CountOf(green), 2 * 48 * 48) << "edges keep their width of one pixel";
    const Color grey = picture.ColorAt(75, 25);
    EXPECT_EQ(grey.r, grey.g);
    EXPECT_EQ(picture.ColorAt(0, 75), black) << "red through cyan";
    EXPECT_EQ(picture.ColorAt(75, 75), white);
}

TEST_F(PaintFrameTest, ShowsCanvasesInTheWorld) {
    const Mat4 camera = glm::perspective(glm::radians(90.0f), 1.0f, 0.1f, 100.0f);
    const PaintList box = Filled({-1, -1, 2, 2}, red);
    frame.SetView(camera);
    frame.Add(box, glm::translate(Mat4(1), Vec3(0, 0, -4)));
    frame.Add(box, glm::translate(Mat4(1), Vec3(0, 0, 4)));
    Draw();
    EXPECT_NEAR(CountOf(red), 25 * 25, 100) << "two units at a distance of four fill a quarter of the width";
}

TEST_F(PaintFrameTest, StaleListsShowNoWrongLetters) {
    const PaintList text = Written("MMMM");
    frame.Add(text, Moved(0, 50));
    Draw();
    const Bitmap before = picture;
    while (kit.atlas.Add(1000, 1000, std::vector<uint32_t>(1000 * 1000, 0xFF0000FF))) {
    }
    EXPECT_FALSE(text.IsStale(kit.atlas, 1));
    Begin();
    EXPECT_TRUE(text.IsStale(kit.atlas, 1));
    frame.Add(text, Moved(0, 50));
    Draw();
    EXPECT_EQ(CountOf(white), SIZE * SIZE);
    EXPECT_TRUE(Written("MMMM").IsStale(kit.atlas, 2)) << "the screen changed its scale";

    Begin();
    frame.Add(Written("MMMM"), Moved(0, 50));
    Draw();
    EXPECT_TRUE(picture.pixels == before.pixels) << "painted anew, the text is back";
}

}  // namespace
}  // namespace harvale
