#pragma once
/// Keeps pictures of all still objects while the camera rests: one in full sun, one in full shade, and their depth.
/// Mixing them by the present shadows takes far less time than drawing all objects again.

#include "engine/draw/MeshShader.h"

namespace harvale {

class StaticWorldCache {
public:
    /// Begins to gather what is seen in this frame.
    void Begin(const View& view, Vec2 pixels, const WorldLight& light);
    void Add(const DrawItem& item);
    /// True when the camera, the light and all still objects are the same as in the frame before.
    bool HasSettled();

    bool HasPictures() const { return arePicturesTrue; }
    /// Directs drawing into the pictures, until the device draws into something else.
    void BeginPictures(GraphicsDevice& device);
    void Show(GraphicsDevice& device, MeshShader& shader) const { shader.Mix(device, shade, sun, depth); }
    /// How often the pictures have been drawn.
    int DrawCount() const { return drawCount; }

private:
    struct Thing {
        uint32_t mesh;  // `ContentId` of the mesh
        Mat4 toWorld;
        bool receivesShadow;
        Material material;
        bool operator==(const Thing&) const = default;
    };
    struct Sight {
        View view;
        Vec2 pixels{0};
        WorldLight light;
        std::vector<Thing> things;
        bool operator==(const Sight&) const = default;
    };
    void MakePictures(int width, int height);

    Sight now, before;
    Texture shade, sun, depth;
    GlName<DeleteGlFramebuffer> framebuffer;
    bool arePicturesTrue = false;
    int drawCount = 0;
};

}  // namespace harvale
