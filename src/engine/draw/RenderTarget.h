#pragma once
/// A texture that is drawn into. `GraphicsDevice::DrawInto` directs all drawing to it.

#include "engine/draw/Texture.h"

namespace harvale {

struct RenderTargetOptions {
    bool hasDepth = false;
    int samples = 1;  ///< samples of each pixel; above 1 makes edges smooth, after `Resolve`
};

class RenderTarget {
public:
    RenderTarget() = default;
    RenderTarget(int width, int height, RenderTargetOptions options = {});

    int Width() const { return texture.Width(); }
    int Height() const { return texture.Height(); }
    int Samples() const { return samples; }
    /// The texture with the drawing. With several samples, it has it only after `Resolve`.
    const Texture& Picture() const { return texture; }
    Texture TakePicture() { return std::move(texture); }
    /// Copies the picture into a larger texture; `firstRow` counts from below.
    void CopyInto(const Texture& larger, int firstRow) const;
    /// Averages the samples of each pixel into the texture. Does nothing for a target with one sample.
    void Resolve();
    GLuint Framebuffer() const { return samples > 1 ? sampledFramebuffer : framebuffer; }

private:
    int samples = 1;
    Texture texture;
    GlName<DeleteGlFramebuffer> framebuffer, sampledFramebuffer;
    GlName<DeleteGlRenderbuffer> depth, sampledColour;
};

}  // namespace harvale
