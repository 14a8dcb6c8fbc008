/*
 * Times how long a window takes to draw a field of bodies with an interface over it.
 * `MeasureFarmDraw` opens the window and the device, `Sample` builds one scene and draws it until
 * the time is up, and within a frame the world is drawn before the interface. Meshes, places and
 * rectangles are made once; a frame refills the draw list and writes some of the labels again. The
 * draw list points into the scene and the scene refers to the device, so the scene must go first,
 * then the device, then the window.
 */
#include "FarmDraw.h"

#include <SDL.h>
#include <fmt/format.h>

#include <chrono>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/draw/WorldRenderer.h"
#include "engine/paint/PaintFrame.h"
#include "engine/paint/Painter.h"

namespace harvale {

namespace {

constexpr int screenWidth = 1280, screenHeight = 720;
constexpr int meshes = 12, sides = 10, bands = 16;
constexpr float field = 48;
// The rectangles fill 10 rows of 40 and the labels 10 rows of 10. A label spans four rectangles: 4
// * 32 = 128 pixels.
constexpr int rectangleCount = 400, labelCount = 100, changingLabelCount = 20;

// A hue from 0 to 1 goes once around the colour circle. The channels share one curve, shifted by a
// third of the circle each. Hue 0 with saturation 0.6 and value 0.9 gives red 0.9, and green and
// blue 0.9 * 0.4 = 0.36.
Color FromHue(float hue, float saturation, float value) {
    const auto part = [&](float shift) {
        const float place = std::fmod(hue * 6 + shift, 6.0F);
        return value * (1 - saturation * Clamp01(std::min(place, 4 - place)));
    };
    return {part(5), part(3), part(1), 1};
}

float Radius(int kind, int ring) {
    return 0.4F * std::sin(glm::pi<float>() * float(ring) / bands) *
           (1 + 0.35F * std::sin(0.7F * float(ring * (kind + 1))));
}

/// A closed body of revolution: 152 shared vertices, 300 triangles.
Mesh MakeBody(int kind) {
    const uint32_t paint = PackColor(FromHue(float(kind) / meshes, 0.6F, 0.9F));
    const float height = 0.8F + 0.1F * float(kind);
    std::vector<MeshVertex> vertices{{Vec3(0), PackNormal({0, -1, 0}), paint}};
    for (int ring = 1; ring < bands; ++ring) {
        // Change of the radius per unit of height, taken from the rings below and above, which are
        // two bands apart. Where the body widens upwards, the slope is positive and tilts the
        // normal down.
        const float slope = (Radius(kind, ring + 1) - Radius(kind, ring - 1)) / (2 * height / bands);
        for (int side = 0; side < sides; ++side) {
            const float angle = glm::two_pi<float>() * float(side) / sides;
            const Vec3 out{std::cos(angle), 0, std::sin(angle)};
            vertices.push_back({out * Radius(kind, ring) + Vec3(0, height * float(ring) / bands, 0),
                                PackNormal(glm::normalize(out - Vec3(0, slope, 0))), paint});
        }
    }
    vertices.push_back({{0, height, 0}, PackNormal({0, 1, 0}), paint});
    const auto top = uint32_t(vertices.size() - 1);
    std::vector<uint32_t> indices;
    // The corners of each triangle run counter-clockwise as seen from outside. `next` wraps from
    // side 9 to side 0, so the seam needs no vertices of its own.
    for (uint32_t side = 0; side < sides; ++side) {
        const uint32_t next = (side + 1) % sides;
        indices.insert(indices.end(), {0, 1 + side, 1 + next});
        for (uint32_t ring = 0; ring < bands - 2; ++ring) {
            const uint32_t low = 1 + ring * sides, high = low + sides;
            indices.insert(indices.end(), {low + side, high + side, high + next, low + side, high + next, low + next});
        }
        // `top` is vertex 151, so the last ring starts at 151 - 10 = 141.
        indices.insert(indices.end(), {top, top - sides + next, top - sides + side});
    }
    return Mesh(std::move(vertices), std::move(indices), Mesh::Shading::Smooth);
}

class Scene {
public:
    Scene(GraphicsDevice& device, const FarmDrawOptions& options)
        : device(device), renderer(device), ground(Mesh::Plane(60, 60, {0.45F, 0.65F, 0.3F, 1})) {
        const Color sky{0.55F, 0.75F, 0.95F, 1};
        renderer.sky = Sky{sky, sky, sky};
        renderer.keepsStill = options.keepsStill;
        renderer.light = {.toSun = glm::normalize(Vec3(20, 30, 10)),
                          .sunColor = Vec3(1),
                          .lowColor = Vec3(0.4F),
                          .highColor = Vec3(0.4F),
                          .footLight = 1,
                          .hazeStart = 1000,
                          .hazeEnd = 2000};
        for (int kind = 0; kind < meshes; ++kind) bodies.push_back(MakeBody(kind));
        // 500 objects give 23 columns, 48 / 23 = 2.09 units apart, and 17 bodies in the last row.
        // The half step puts a body in the middle of its cell.
        const int columns = int(std::ceil(std::sqrt(options.objects)));
        const float step = field / float(columns);
        for (int i = 0; i < options.objects; ++i) {
            places.emplace_back((float(i % columns) + 0.5F) * step - field / 2, 0,
                                (float(i / columns) + 0.5F) * step - field / 2);
        }
        style.size = 14;
        style.color = {1, 1, 1, 1};
        style.isWrapped = false;
        Painter painter(kit, boxes, 1);
        for (int i = 0; i < rectangleCount; ++i) {
            painter.Fill({float(i % 40 * 32 + 2), float(screenHeight - 502 - i / 40 * 24), 28, 20},
                         {0.2F, 0.15F, 0.1F, 0.7F});
        }
        for (int i = 0; i < labelCount; ++i) SetLabel(i, i);
    }

    void Draw(int frameNumber) {
        list.Clear();
        list.Add({.mesh = &ground, .material = &plain, .standsStill = true});
        for (size_t i = 0; i < places.size(); ++i) {
            list.Add({.mesh = &bodies[i % meshes],
                      .material = &plain,
                      .toWorld = glm::translate(Mat4(1), places[i]),
                      .castsShadow = true,
                      .standsStill = true});
        }
        device.BeginFrame({0, 0, 0, 1});
        renderer.Draw(list, View::LookingAt({0, 40, 46}, {0, 0, 6}, 50, float(screenWidth) / screenHeight, 1, 120));
        for (int i = 0; i < changingLabelCount; ++i) SetLabel(i, frameNumber);
        DrawInterface();
    }

private:
    // After the constructor, this runs for the first 20 labels alone. The text is painted at the
    // origin, and `DrawInterface` moves it to its cell.
    void SetLabel(int index, int value) {
        texts[index].Update(kit.fonts, fmt::format("Corn {:02}: {:06}", index, value), style, {128, 20});
        Painter painter(kit, labels[index], 1);
        painter.Text(texts[index]);
    }
    void DrawInterface() {
        kit.BeginFrame();
        frame.Begin(screenWidth, screenHeight);
        frame.SetView(ScreenCanvas(screenWidth, screenHeight));
        frame.Add(boxes, Mat4(1));
        for (int i = 0; i < labelCount; ++i) {
            frame.Add(labels[i], glm::translate(Mat4(1), Vec3(i % 10 * 128 + 6, screenHeight - 504 - i / 10 * 24, 0)));
        }
        frame.Draw(device);
    }

    GraphicsDevice& device;
    WorldRenderer renderer;
    DrawList list;
    const Material plain;
    Mesh ground;
    std::vector<Mesh> bodies;
    std::vector<Vec3> places;
    // Must be declared before `frame`, which is built from it.
    PaintKit kit{"assets"};
    PaintFrame frame{kit};
    TextStyle style;
    PaintList boxes;
    std::array<TextLayout, labelCount> texts;
    std::array<PaintList, labelCount> labels;
};

std::vector<double> Sample(GraphicsDevice& device, const FarmDrawOptions& options) {
    using Clock = std::chrono::steady_clock;
    Scene scene(device, options);
    std::vector<double> samples;
    const Clock::time_point begin = Clock::now();
    Clock::time_point last = begin;
    for (int number = 0;; ++number) {
        SDL_Event event;
        while (SDL_PollEvent(&event)) continue;
        scene.Draw(number);
        // `last` is the end of the previous frame, so this is the time at which the current one
        // starts. With 2 seconds, frames that start between 1 and 3 s are counted. The first one
        // after that returns before it is added, so reading and saving the picture is not in the
        // samples.
        const double elapsed = std::chrono::duration<double>(last - begin).count();
        const bool isLast = elapsed > options.seconds + 1;
        if (isLast && !options.picture.empty()) device.ReadPixels().SavePng(options.picture);
        device.EndFrame();
        const Clock::time_point now = Clock::now();
        if (isLast) return samples;
        if (elapsed > 1) samples.push_back(std::chrono::duration<double, std::milli>(now - last).count());
        last = now;
    }
}

}  // namespace

std::vector<double> MeasureFarmDraw(const FarmDrawOptions& options, std::string& problem) {
    SDL_Init(SDL_INIT_VIDEO);
    GraphicsDevice::PrepareWindow();
    SDL_Window* window = SDL_CreateWindow("Farm", 0, 0, screenWidth, screenHeight, SDL_WINDOW_OPENGL);
    if (!window) return problem = SDL_GetError(), std::vector<double>();
    std::vector<double> samples;
    // The device lives inside this block, so it is gone before the window is destroyed.
    if (const auto device = GraphicsDevice::CreateForWindow(window, &problem)) {
        // Needs the device's current context. With the display's refresh awaited, a 60 Hz screen
        // would hide any frame time below 16.7 ms.
        SDL_GL_SetSwapInterval(0);
        samples = Sample(*device, options);
    }
    SDL_DestroyWindow(window);
    SDL_Quit();
    return samples;
}

}  // namespace harvale
