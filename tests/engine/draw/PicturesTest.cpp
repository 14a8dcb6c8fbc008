#include <gtest/gtest.h>

#include "engine/draw/Blur.h"
#include "engine/draw/ModelLibrary.h"
#include "engine/draw/ModelPictures.h"

namespace harvale {
namespace {

class PicturesTest : public testing::Test {
protected:
    /// Draws the texture over the whole screen and reads the pixels; with a `part` of 2 at half its size.
    Bitmap Read(const Texture& texture, int part = 1) {
        device->Resize(texture.Width() / part, texture.Height() / part);
        device->BeginFrame({0, 0, 0, 0});
        Blur().Show(*device, texture);
        return device->ReadPixels();
    }
    /// Asks for a model's picture `calls` times. Each call draws a part of it, and only the last one returns it.
    static std::shared_ptr<const Texture> Draw(ModelPictures& pictures, const Model& model, int width, int height,
                                               int calls = 2) {
        for (; calls > 1; --calls) EXPECT_EQ(pictures.Find(model, width, height), nullptr);
        return pictures.Find(model, width, height);
    }
    static int CountVisible(const Bitmap& picture, int fromY, int toY) {
        int count = 0;
        for (int y = fromY; y < toY; ++y) {
            for (int x = 0; x < picture.width; ++x) count += picture.At(x, y)[3] > 0 || picture.At(x, y)[0] > 0;
        }
        return count;
    }

    const std::unique_ptr<GraphicsDevice> device = GraphicsDevice::CreateHeadless(64, 64);
};

TEST_F(PicturesTest, ModelsFillTheirPicturesWithoutTouchingTheEdge) {
    ModelLibrary library = ModelLibrary::Load("assets/models/models.json");
    ModelPictures pictures(*device);
    for (const char* name : {"chick", "barn", "windTurbine", "cropLand"}) {
        SCOPED_TRACE(name);
        const Vec2 size(120, 90);
        const auto picture = Draw(pictures, *library.Find(name), int(size.x), int(size.y));
        EXPECT_EQ(pictures.Find(*library.Find(name), int(size.x), int(size.y)), picture);
        EXPECT_EQ(device->Target(), nullptr);
        const Bitmap seen = Read(*picture);
        EXPECT_EQ(CountVisible(seen, 0, 3) + CountVisible(seen, 87, 90), 0);
        EXPECT_GT(CountVisible(seen, 0, 90), 400);
        EXPECT_EQ(seen.At(0, 45)[3], 0);
    }
}

TEST_F(PicturesTest, APictureThatIsShownSmallHasNoStairs) {
    ModelLibrary library = ModelLibrary::Load("assets/models/models.json");
    ModelPictures pictures(*device);
    for (const char* name : {"cow", "windTurbine", "rose"}) {
        const Bitmap small = Read(*Draw(pictures, *library.Find(name), 48, 40));
        const Bitmap shrunk = Read(*Draw(pictures, *library.Find(name), 336, 280), 7);
        int different = 0;
        for (size_t i = 0; i < small.pixels.size(); ++i) {
            different += std::abs(small.pixels[i] - shrunk.pixels[i]) > 40;
        }
        EXPECT_LT(different, 150) << name;
    }
}

TEST_F(PicturesTest, ALargePictureIsDrawnInPartsThatFitTogether) {
    ModelLibrary library = ModelLibrary::Load("assets/models/models.json");
    const std::shared_ptr<const Model> barn = library.Find("barn");
    ModelPictures pictures(*device);
    const Bitmap small = Read(*Draw(pictures, *barn, 180, 150));
    const Bitmap large = Read(*Draw(pictures, *barn, 900, 750, 1 + 7 + 1));
    int different = 0;
    for (int y = 0; y < 150; ++y) {
        for (int x = 0; x < 180; ++x) different += std::abs(large.At(5 * x + 2, 5 * y + 2)[0] - small.At(x, y)[0]) > 40;
    }
    EXPECT_LT(different, 180 * 150 / 20);
}

TEST_F(PicturesTest, ATextureGivesItsPixelsBack) {
    Bitmap stripes(3, 2);
    for (int x = 0; x < 3; ++x) {
        stripes.At(x, 1)[0] = 200;
        stripes.At(x, 1)[3] = uint8_t(x * 127);
    }
    const RenderTarget target(8, 8);
    device->DrawInto(&target);
    const Bitmap read = Texture(stripes).Read();
    for (int x = 0; x < 3; ++x) EXPECT_EQ(read.At(x, 1)[3], x * 127);
    EXPECT_NEAR(read.At(1, 1)[0], 200, 2) << "colours are no darker for being half clear";
    EXPECT_NEAR(read.At(2, 1)[0], 200, 2);
    device->Clear({0, 1, 0, 1});
    EXPECT_EQ(device->ReadPixels().At(0, 0)[1], 255) << "drawing goes on where it was";
}

TEST_F(PicturesTest, BlurSpreadsFurtherWithEachPass) {
    Bitmap dot(64, 64);
    for (size_t i = 3; i < dot.pixels.size(); i += 4) dot.pixels[i] = 0;
    for (int i = 0; i < 16; ++i) std::fill_n(dot.At(30 + i % 4, 30 + i / 4), 4, uint8_t(255));
    const Texture texture(dot);
    Blur blur;
    int before = 16;
    for (const int passes : {1, 3, 5}) {
        blur.passes = passes;
        const int lit = CountVisible(Read(blur.Draw(*device, texture)), 0, 64);
        EXPECT_GT(lit, before) << passes;
        before = lit;
    }
    blur.downsample = 2;
    EXPECT_EQ(blur.Draw(*device, texture).Width(), 32);
}

TEST_F(PicturesTest, BlurKeepsAnEvenScreenAsItIs) {
    Blur blur;
    blur.passes = 4;
    device->BeginFrame({0.4F, 0.6F, 0.8F, 1});
    const Texture& soft = blur.DrawFromScreen(*device);
    device->Clear({0, 0, 0, 1});
    blur.Show(*device, soft);
    EXPECT_EQ(device->ReadPixels().At(63, 0)[2], 204);
}

/// `DrawFastFromScreen` blurs the first frames behind a panel, `DrawFromScreen` the later ones. The player must not see
/// the change.
TEST_F(PicturesTest, AGlanceLooksLikeTheBlurThatFollowsIt) {
    Bitmap letters(64, 64);
    for (int i = 0; i < 64 * 64; ++i) {
        uint8_t* pixel = letters.At(i % 64, i / 64);
        std::fill_n(pixel, 3, uint8_t(i % 4 < 2 ? 0 : 255));
        pixel[3] = 255;
    }
    const Texture texture(letters);
    Blur blur;
    blur.passes = 3;
    blur.downsample = 2;
    const auto seen = [&](bool isFast) {
        device->BeginFrame({0, 0, 0, 1});
        blur.Show(*device, texture);
        blur.Show(*device, isFast ? blur.DrawFastFromScreen(*device) : blur.DrawFromScreen(*device));
        return device->ReadPixels();
    };
    const Bitmap fast = seen(true), soft = seen(false);
    int difference = 0;
    for (size_t i = 0; i < soft.pixels.size(); ++i) difference += std::abs(fast.pixels[i] - soft.pixels[i]);
    EXPECT_LT(difference / int(soft.pixels.size()), 8);
}

}  // namespace
}  // namespace harvale
