#pragma once
/// Tells which places the sun does not reach. What stands still is drawn into it once, and again only when any of it
/// changes.

#include "engine/draw/DrawList.h"
#include "engine/draw/GraphicsDevice.h"
#include "engine/draw/WorldLight.h"

namespace harvale {

class ShadowMap {
public:
    explicit ShadowMap(int size);

    /// Brings the map up to date. With `isKept` only what stands still casts shadows; otherwise all does, and the map
    /// is drawn anew each time.
    void Update(GraphicsDevice& device, std::span<const DrawItem> items, Vec3 toSun, bool isKept);
    /// The place on the map from 0 to 1, and in z how near to the sun.
    const Mat4& FromWorld() const { return fromWorld; }
    float PixelShare() const { return 1 / float(size); }
    void Bind(int unit) const { texture.Bind(unit); }
    /// How often the map has been drawn.
    int DrawCount() const { return drawCount; }

private:
    void Fit(std::span<const DrawItem> casters, Vec3 toSun);
    void Draw(GraphicsDevice& device);

    int size;
    Texture texture;
    GlName<DeleteGlFramebuffer> framebuffer;
    ShaderProgram shader;
    GLint toMapPlace = -1;
    std::vector<DrawItem> casters;
    Mat4 worldToMap{1}, fromWorld{1};
    uint64_t drawnContent = 0;
    int drawCount = 0;
};

}  // namespace harvale
