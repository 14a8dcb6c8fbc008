#include "engine/draw/ShadowMap.h"

#include <gtest/gtest.h>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/draw/ModelLibrary.h"

namespace harvale {
namespace {

constexpr int pictureSize = 256;

/// Draws the shadows on a slanted plane across the map: black where something blocks the sun, else white.
Bitmap DrawMap(GraphicsDevice& device, const ShadowMap& map) {
    const ShaderProgram shader(fullScreenVertexCode, R"(
        uniform sampler2DShadow map;
        in vec2 uv;
        out vec4 colour;
        void main() { colour = vec4(texture(map, vec3(uv, .2 + .6 * uv.x))); })");
    device.BeginFrame({});
    device.SetState({});
    shader.Use();
    map.Bind(0);
    device.DrawFullScreen();
    return device.ReadPixels();
}

TEST(ShadowMap, IsTheSameFromTheProcessorAndFromTheDriver) {
    const auto device = GraphicsDevice::CreateHeadless(pictureSize, pictureSize);
    ModelLibrary library = ModelLibrary::Load("assets/models/models.json");
    const auto mill = library.Find("mill"), cow = library.Find("cow");
    const Material plain;
    const Mat4 mirrored = glm::scale(glm::translate(Mat4(1), Vec3(4, 0, 3)), Vec3(-2, 3, 2));
    std::vector<DrawItem> items{
        {.mesh = mill->whole.get(), .material = &plain, .castsShadow = true, .standsStill = true},
        {.mesh = cow->whole.get(), .material = &plain, .toWorld = mirrored, .castsShadow = true},
    };
    const View all = View::LookingAt({0, 40, 40}, {0, 0, 0}, 60, 1),
               away = View::LookingAt({0, 40, 40}, {0, 40, 80}, 60, 1);
    ShadowMap fromProcessor(*device, pictureSize), fromDriver(*device, pictureSize, true);
    const auto draw = [&](const View& view) {
        std::array<Bitmap, 2> pictures;
        for (const bool usesDriver : {false, true}) {
            ShadowMap& map = usesDriver ? fromDriver : fromProcessor;
            map.Update(*device, items, view, {.toSun = glm::normalize(Vec3(1, 2, 1))});
            pictures[usesDriver] = DrawMap(*device, map);
        }
        int shaded = 0, different = 0;
        for (size_t i = 0; i < pictures[0].pixels.size(); i += 4) {
            shaded += pictures[0].pixels[i] < 128;
            different += std::abs(pictures[0].pixels[i] - pictures[1].pixels[i]) > 64;
        }
        EXPECT_LT(different, shaded / 50);
        return shaded;
    };
    const int shaded = draw(all);
    EXPECT_GT(shaded, pictureSize * pictureSize / 20);
    items[1].toWorld = glm::translate(Mat4(1), Vec3(-4, 0, 3)) * mirrored;
    EXPECT_NEAR(draw(all), shaded, shaded / 4) << "it left no shadow where it was";
    EXPECT_LT(draw(away), shaded) << "nobody sees the one that moves";
    EXPECT_EQ(fromProcessor.DrawCount(), 1);
    EXPECT_EQ(fromDriver.DrawCount(), 1) << "what stands still was not drawn again";
}

}  // namespace
}  // namespace harvale
