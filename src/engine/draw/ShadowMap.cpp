#include "engine/draw/ShadowMap.h"

#include <glm/gtc/matrix_transform.hpp>

namespace harvale {

namespace {

/// The map covers at most this much of the world, measured from the middle of what casts shadows.
constexpr float FARTHEST = 48;
/// Pixels at the edge that stay empty: the edge is what all places outside the map read.
constexpr int BORDER = 3;
/// How far a face is lifted towards the sun, so that it does not lie in its own shadow.
constexpr float LIFT = 0.02F;

const char* const VERTEX = R"(
layout(location = 0) in vec3 position;
uniform mat4 toMap;
void main() { gl_Position = toMap * vec4(position, 1.); })";
const char* const FRAGMENT = "void main() {}";

bool IsCaster(const DrawItem& item, bool isKept) {
    return item.castsShadow && item.mesh && (item.standsStill || !isKept) && !item.mesh->IsEmpty();
}

uint64_t Mixed(uint64_t sum, uint64_t value) {
    sum = (sum ^ value) * 0x9E3779B97F4A7C15;
    return sum ^ sum >> 32;
}

/// A number that changes when any of the casters does.
uint64_t ContentOf(std::span<const DrawItem> casters, Vec3 toSun) {
    uint64_t sum = casters.size();
    const auto add = [&sum](const auto& bytes) {
        for (size_t i = 0; i + 8 <= sizeof bytes; i += 8) {
            uint64_t part = 0;
            std::memcpy(&part, reinterpret_cast<const char*>(&bytes) + i, 8);
            sum = Mixed(sum, part);
        }
    };
    add(Vec4(toSun, 0));
    for (const DrawItem& item : casters) {
        add(item.toWorld);
        sum = Mixed(sum, item.mesh->ContentId());
    }
    return sum;
}

GLuint MakeFramebuffer(const Texture& depth) {
    GLuint name = 0;
    GLint before = 0;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &before);
    glGenFramebuffers(1, &name);
    glBindFramebuffer(GL_FRAMEBUFFER, name);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, depth.Name(), 0);
    const GLenum none = GL_NONE;
    glDrawBuffers(1, &none);
    glBindFramebuffer(GL_FRAMEBUFFER, GLuint(before));
    return name;
}

}  // namespace

ShadowMap::ShadowMap(const GraphicsDevice& device, int size, bool usesDriver)
    : size(size),
      texture(size, size, {.format = TextureFormat::Depth}),
      framebuffer(MakeFramebuffer(texture)),
      shader(VERTEX, FRAGMENT),
      toMapPlace(shader.Uniform("toMap")) {
    if (device.IsSoftware() && !usesDriver) raster = std::make_unique<DepthRaster>(size, BORDER);
    texture.Bind();
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
}

void ShadowMap::Update(GraphicsDevice& device, std::span<const DrawItem> items, Vec3 toSun, bool isKept) {
    casters.clear();
    for (const DrawItem& item : items) {
        if (IsCaster(item, isKept)) casters.push_back(item);
    }
    const uint64_t content = ContentOf(casters, toSun);
    if (isKept && drawCount > 0 && content == drawnContent) return;
    drawnContent = content;
    Fit(casters, toSun);
    ++drawCount;
    if (!raster) return DrawOnDevice(device);
    const std::vector<uint16_t> depths = raster->Draw(casters, worldToMap);
    texture.Write(0, 0, size, size, {reinterpret_cast<const uint8_t*>(depths.data()), depths.size() * 2});
}

void ShadowMap::Fit(std::span<const DrawItem> all, Vec3 toSun) {
    const Vec3 up = std::abs(toSun.y) < 0.99F ? Vec3(0, 1, 0) : Vec3(0, 0, 1);
    const Mat4 turned = glm::lookAt(toSun, Vec3(0), up);
    Bounds box;
    for (const DrawItem& item : all) box.Add(Transformed(item.mesh->Box(), turned * item.toWorld));
    if (box.IsEmpty()) box.Add(Vec3(0));
    const Vec3 middle = box.Center();
    const float widest = std::max(box.Size().x, box.Size().y) / 2;
    const float half = std::clamp(widest, 1.0F, FARTHEST) * float(size) / float(size - 2 * BORDER);
    worldToMap = glm::ortho(middle.x - half, middle.x + half, middle.y - half, middle.y + half, -box.max.z - 0.1F,
                            -box.min.z + 0.1F) *
                 turned;
    const Mat4 lifted = glm::translate(Mat4(1), toSun * LIFT);
    fromWorld = glm::translate(glm::scale(Mat4(1), Vec3(0.5F)), Vec3(1)) * worldToMap * lifted;
}

void ShadowMap::DrawOnDevice(GraphicsDevice& device) {
    const RenderTarget* target = device.Target();
    device.SetClip(std::nullopt);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glViewport(0, 0, size, size);
    device.ClearDepth();
    device.SetClip(PixelRect{BORDER, BORDER, size - 2 * BORDER, size - 2 * BORDER});
    device.SetState({.testsDepth = true, .writesDepth = true, .cullsBackFaces = true});
    shader.Use();
    for (const DrawItem& item : casters) {
        // Only the sides that the sun does not see: sunny ones could otherwise throw stripes of shadow on themselves.
        glFrontFace(glm::determinant(glm::mat3(item.toWorld)) < 0 ? GL_CCW : GL_CW);
        SetUniform(toMapPlace, worldToMap * item.toWorld);
        item.mesh->Draw();
    }
    device.StartDrawing();
    device.DrawInto(target);
}

}  // namespace harvale
