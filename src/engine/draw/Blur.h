#pragma once
/// Blurs what has been drawn, for the background of panels and popups.
///
///     blur.passes = 4;
///     const Texture& soft = blur.DrawFromScreen(device);

#include "engine/draw/GraphicsDevice.h"

namespace harvale {

class Blur {
public:
    int passes = 1;      ///< each reaches further than the one before
    int downsample = 1;  ///< works on a picture whose sides are this many times shorter

    Blur();

    /// The blurred picture, which stays until the next call. What was being drawn into goes on afterwards.
    const Texture& Draw(GraphicsDevice& device, const Texture& source);
    /// The same for what the current target, the screen for one, shows so far.
    const Texture& DrawFromScreen(GraphicsDevice& device);
    /// About as soft as three passes, and cheap enough for each frame.
    const Texture& GlanceAtScreen(GraphicsDevice& device);
    /// Draws the texture over the whole current target.
    void Show(GraphicsDevice& device, const Texture& picture) const;

private:
    void FitTo(const Texture& source);
    void Copy(GraphicsDevice& device, const Texture& from, const RenderTarget* into, float offset) const;

    ShaderProgram shader;
    GLint offsetPlace;
    RenderTarget screen, first, second;
};

}  // namespace harvale
