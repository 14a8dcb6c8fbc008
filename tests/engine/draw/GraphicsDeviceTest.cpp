#include "engine/draw/GraphicsDevice.h"

#include <SDL.h>
#include <gtest/gtest.h>

namespace harvale {
namespace {

bool IsNear(Color a, Color b) {
    return std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b) + std::abs(a.a - b.a) < 0.01F;
}

const char* const uvFragmentCode = "in vec2 uv; out vec4 colour; void main() { colour = vec4(uv, 0., 1.); }";

TEST(GraphicsDevice, DrawsReadsAndResizesWithoutADisplay) {
    std::string problem;
    const auto device = GraphicsDevice::CreateHeadless(64, 32, &problem);
    ASSERT_TRUE(device) << problem;
    const ShaderProgram shader(fullScreenVertexCode, uvFragmentCode);
    for (const int width : {64, 100}) {
        device->Resize(width, 32);
        device->BeginFrame({0, 0, 1, 1});
        device->SetClip(PixelRect{0, 0, width / 2, 32});
        device->SetState({});
        shader.Use();
        device->DrawFullScreen();
        const Bitmap frame = device->ReadPixels();
        ASSERT_EQ(frame.width, width);
        EXPECT_TRUE(IsNear(frame.ColorAt(width / 2, 0), {0, 0, 1, 1}));
        EXPECT_TRUE(IsNear(frame.ColorAt(width / 2 - 1, 31), {0.5F - 0.5F / float(width), 1 - 0.5F / 32, 0, 1}));
        device->EndFrame();
    }
    EXPECT_EQ(glGetError(), GLuint(GL_NO_ERROR));
}

TEST(GraphicsDevice, DrawsIntoASmoothTargetAndBackIntoAPicture) {
    const auto device = GraphicsDevice::CreateHeadless(8, 8);
    ASSERT_TRUE(device);
    RenderTarget target(16, 8, {.hasDepth = true, .samples = 4});
    device->DrawInto(&target);
    device->Clear({1, 0.5F, 0, 0.5F});
    target.Resolve();
    device->DrawInto(nullptr);
    device->Clear({0, 0, 0, 1});
    const ShaderProgram shader(fullScreenVertexCode,
                               "in vec2 uv; uniform sampler2D t; out vec4 c; void main() { c = texture(t, uv); }");
    shader.Use();
    target.Picture().Bind();
    device->SetState({.blend = Blend::Over});
    device->DrawFullScreen();
    EXPECT_TRUE(IsNear(device->ReadPixels().ColorAt(4, 4), {0.5F, 0.25F, 0, 1}));
}

TEST(GraphicsDevice, DrawsInAWindow) {
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    ASSERT_EQ(SDL_Init(SDL_INIT_VIDEO), 0) << SDL_GetError();
    GraphicsDevice::PrepareWindow();
    SDL_Window* window = SDL_CreateWindow("test", 0, 0, 40, 30, SDL_WINDOW_OPENGL);
    ASSERT_TRUE(window) << SDL_GetError();
    std::string problem;
    auto device = GraphicsDevice::CreateForWindow(window, &problem);
    ASSERT_TRUE(device) << problem;
    device->BeginFrame({1, 0, 0, 1});
    EXPECT_TRUE(IsNear(device->ReadPixels().ColorAt(39, 29), {1, 0, 0, 1}));
    device->EndFrame();
    device.reset();
    SDL_DestroyWindow(window);
    SDL_Quit();
}

TEST(Bitmap, ComesBackFromPngWithItsRowsInPlace) {
    Bitmap bitmap(3, 2);
    bitmap.At(2, 1)[0] = 200;
    bitmap.At(2, 1)[3] = 90;
    const auto read = Bitmap::Decode(bitmap.EncodePng());
    ASSERT_TRUE(read);
    EXPECT_EQ(read->width, 3);
    EXPECT_EQ(read->pixels, bitmap.pixels);
    EXPECT_FALSE(Bitmap::Decode(std::vector<uint8_t>{1, 2, 3}));
    EXPECT_FALSE(Bitmap::Load("/nowhere.png"));
}

}  // namespace
}  // namespace harvale
