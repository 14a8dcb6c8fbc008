#pragma once
/// A texture that is drawn into. `GraphicsDevice::DrawInto` directs all drawing to it.

#include "engine/draw/Texture.h"

namespace harvale {

struct RenderTargetOptions {
    bool hasDepth = false;
    int samples = 1;  ///< above 1 edges are smooth, once `Resolve` has been called
};

class RenderTarget {
public:
    RenderTarget() = default;
    RenderTarget(int width, int height, RenderTargetOptions options = {});

    int Width() const { return texture.Width(); }
    int Height() const { return texture.Height(); }
    int Samples() const { return samples; }
    /// What was drawn.
    const Texture& Picture() const { return texture; }
    Texture TakePicture() { return std::move(texture); }
    /// Copies it into a larger picture, whose rows begin below.
    void CopyInto(const Texture& larger, int firstRow) const;
    /// Puts the samples together into the texture. Does nothing for a target with one sample.
    void Resolve();
    GLuint Framebuffer() const { return samples > 1 ? sampledFramebuffer : framebuffer; }

private:
    int samples = 1;
    Texture texture;
    GlName<DeleteGlFramebuffer> framebuffer, sampledFramebuffer;
    GlName<DeleteGlRenderbuffer> depth, sampledColour;
};

}  // namespace harvale
