#pragma once
/// Pictures of what stands still before a resting camera: one in full sun, one in full shade, with the depth of both.
/// To mix them by the present shadows takes far less time than to draw all of it.

#include "engine/draw/MeshShader.h"

namespace harvale {

class StillWorld {
public:
    /// Begins to gather what is seen in this frame.
    void Begin(const View& view, Vec2 pixels, const WorldLight& light);
    void Add(const DrawItem& item);
    /// True when all is as it was in the frame before.
    bool HasSettled();

    bool HasPictures() const { return arePicturesTrue; }
    /// Directs drawing into the pictures, until the device draws into something else.
    void BeginPictures(GraphicsDevice& device);
    void Show(GraphicsDevice& device, MeshShader& shader) const { shader.Mix(device, shade, sun, depth); }
    /// How often they have been drawn.
    int DrawCount() const { return drawCount; }

private:
    struct Thing {
        uint32_t mesh;  // its content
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
