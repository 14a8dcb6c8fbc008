#pragma once
/// Tells which places the sun does not reach.
///
/// A graphics card draws it anew for each picture. Without one, what stands still is drawn again only when any of it
/// changes, and whatever moves is drawn over that.

#include "engine/draw/DepthRaster.h"
#include "engine/draw/GraphicsDevice.h"
#include "engine/draw/WorldLight.h"

namespace harvale {

class ShadowMap {
public:
    /// Without a graphics card the processor's cores share the work, unless `usesDriver` leaves all to the driver.
    ShadowMap(const GraphicsDevice& device, int size, bool usesDriver = false);

    /// Brings the map up to date. With `isKept` false everything counts as moving.
    void Update(GraphicsDevice& device, std::span<const DrawItem> items, const WorldLight& light, bool isKept = true);
    /// The place on the map from 0 to 1, and in z how near to the sun.
    const Mat4& FromWorld() const { return fromWorld; }
    float PixelShare() const { return 1 / float(size); }
    void Bind(int unit) const { texture.Bind(unit); }
    /// How often all of the map has been drawn.
    int DrawCount() const { return drawCount; }

private:
    void Fit(std::span<const DrawItem> items, const WorldLight& light);
    void DrawOnDevice(GraphicsDevice& device);
    void DrawCaster(const DrawItem& item);
    void DrawStanding();
    void Write(int x, int y, int side, std::span<const uint16_t> depths);

    int size;
    Texture texture;
    GlName<DeleteGlFramebuffer> framebuffer;
    ShaderProgram shader;
    GLint toMapPlace;
    std::unique_ptr<DepthRaster> raster;  // null where the device draws the map
    std::vector<DrawItem> standing, moving;
    Mat4 worldToMap{1}, fromWorld{1};
    uint64_t drawnContent = 0;
    int drawCount = 0;
};

}  // namespace harvale
