#include "engine/draw/SpriteBatch.h"

#include "engine/draw/GraphicsDevice.h"

namespace harvale {

namespace {

const char* const spriteVertexCode = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 place;
layout(location = 2) in vec4 colour;
uniform mat4 toClip;
out vec2 uv;
out vec4 paint;
void main() {
    uv = place;
    paint = vec4(colour.rgb * colour.a, colour.a);
    gl_Position = toClip * vec4(position, 1.);
})";

const char* const spriteFragmentCode = R"(
uniform sampler2D picture;
in vec2 uv;
in vec4 paint;
out vec4 colour;
void main() { colour = texture(picture, uv) * paint; })";

Bitmap MakeSoftCircle() {
    constexpr int size = 64;
    Bitmap circle(size, size);
    for (int y = 0; y < size; ++y) {
        for (int x = 0; x < size; ++x) {
            const float distance = glm::length(Vec2(x, y) + 0.5F - size / 2.0F) / (size / 2.0F);
            std::fill_n(circle.At(x, y), 3, uint8_t(255));
            circle.At(x, y)[3] = uint8_t(255 * SmoothStep01((1 - distance) * 1.6F));
        }
    }
    return circle;
}

Bitmap MakeWhite() {
    Bitmap white(1, 1);
    white.pixels.assign(4, 255);
    return white;
}

}  // namespace

SpriteBatch::SpriteBatch()
    : shader(spriteVertexCode, spriteFragmentCode),
      toClipLocation(shader.Uniform("toClip")),
      softCircle(MakeSoftCircle()),
      white(MakeWhite()) {
    array.Bind();
    array.SetAttribute(0, buffer, 3, GL_FLOAT, false, sizeof(Vertex), offsetof(Vertex, position));
    array.SetAttribute(1, buffer, 2, GL_FLOAT, false, sizeof(Vertex), offsetof(Vertex, place));
    array.SetAttribute(2, buffer, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), offsetof(Vertex, color));
}

void SpriteBatch::Begin(const View& seenFrom) {
    view = seenFrom;
    vertices.clear();
    runs.clear();
    isRunOpen = false;
}

void SpriteBatch::AddQuad(const std::array<Vec3, 4>& corners, std::array<Color, 2> colors, const Texture* texture,
                          bool isGlowing) {
    if (!isRunOpen || runs.back().texture != texture || runs.back().isGlowing != isGlowing) {
        runs.push_back({texture, isGlowing, vertices.size(), 0});
        isRunOpen = true;
    }
    for (const int i : {0, 1, 2, 0, 2, 3}) {
        vertices.push_back({corners[i], {i == 1 || i == 2, i > 1}, PackColor(colors[i > 1])});
    }
    runs.back().vertexCount += 6;
}

void SpriteBatch::AddBillboard(const Billboard& billboard) {
    const float angle = glm::radians(billboard.turnDegrees);
    const Vec3 right = view.Right() * std::cos(angle) + view.Up() * std::sin(angle);
    const Vec3 up = view.Up() * std::cos(angle) - view.Right() * std::sin(angle);
    const Vec3 x = right * billboard.size.x / 2.0F, y = up * billboard.size.y / 2.0F, p = billboard.position;
    const Texture* texture = billboard.texture ? billboard.texture : &softCircle;
    AddQuad({p - x - y, p + x - y, p + x + y, p - x + y}, {billboard.color, billboard.color}, texture,
            billboard.isGlowing);
}

void SpriteBatch::AddLine(std::span<const Vec3> points, const LineStyle& style) {
    std::array<Vec3, 2> edge{};
    for (size_t i = 0; i < points.size(); ++i) {
        const Vec3 along = points[std::min(i + 1, points.size() - 1)] - points[i ? i - 1 : 0];
        const float done = float(i) / float(points.size() - 1);
        const Vec3 side = Normalized(glm::cross(along, view.eye - points[i]));
        const Vec3 half = side * (Lerp(style.startWidth, style.endWidth, done) / 2);
        const std::array<Vec3, 2> next{points[i] - half, points[i] + half};
        const float before = i ? float(i - 1) / float(points.size() - 1) : 0;
        if (i > 0) {
            AddQuad({edge[0], edge[1], next[1], next[0]},
                    {Lerp(style.startColor, style.endColor, before), Lerp(style.startColor, style.endColor, done)},
                    &white, false);
        }
        edge = next;
    }
}

void SpriteBatch::Upload() {
    if (!vertices.empty()) buffer.Write(std::span<const Vertex>(vertices), GpuBuffer::Use::ChangedOften);
}

void SpriteBatch::Draw(GraphicsDevice& device, size_t run) const {
    const Run& drawn = runs[run];
    device.SetState({.blend = drawn.isGlowing ? Blend::Add : Blend::Over, .testsDepth = true});
    shader.Use();
    SetUniform(toClipLocation, view.worldToClip);
    drawn.texture->Bind();
    array.Bind();
    glDrawArrays(GL_TRIANGLES, GLint(drawn.firstVertex), GLsizei(drawn.vertexCount));
}

}  // namespace harvale
