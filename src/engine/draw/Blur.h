#pragma once
/// Blurs what has been drawn, for the background of panels and popups.
///
///     blur.passes = 4;
///     const Texture& soft = blur.DrawFromScreen(device);

#include "engine/draw/GraphicsDevice.h"

namespace harvale {

class Blur {
public:
    int passes = 1;      ///< the more passes, the softer the picture
    int downsample = 1;  ///< works on a picture whose sides are this many times shorter

    Blur();

    /// The blurred picture, which stays until the next call. Keeps the current target.
    const Texture& Draw(GraphicsDevice& device, const Texture& source);
    /// Blurs what the current target, usually the screen, shows so far.
    const Texture& DrawFromScreen(GraphicsDevice& device);
    /// A cheaper blur of the current target, for use in every frame: about as soft as three passes.
    const Texture& DrawFastFromScreen(GraphicsDevice& device);
    /// Draws the texture over the whole current target.
    void Show(GraphicsDevice& device, const Texture& picture) const;

private:
    void FitTo(const Texture& source);
    void Copy(GraphicsDevice& device, const Texture& from, const RenderTarget* into, float offset) const;

    ShaderProgram shader;
    GLint offsetLocation;
    RenderTarget screen, first, second;
};

}  // namespace harvale
