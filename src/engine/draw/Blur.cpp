#include "engine/draw/Blur.h"

#include <algorithm>

namespace harvale {

namespace {

/// Averages the picture at four places around the pixel. A read between pixels averages four of them by itself.
const char* const blurCode = R"(
uniform sampler2D picture;
uniform float _offset;
in vec2 uv;
out vec4 colour;
void main() {
    vec2 d = _offset / vec2(textureSize(picture, 0));
    colour = (texture(picture, uv + d) + texture(picture, uv - d) + texture(picture, uv + vec2(d.x, -d.y)) +
              texture(picture, uv + vec2(-d.x, d.y))) * .25;
})";

void Fit(RenderTarget& target, int width, int height) {
    if (target.Width() != width || target.Height() != height) target = RenderTarget(width, height);
}

}  // namespace

Blur::Blur() : shader(fullScreenVertexCode, blurCode), offsetLocation(shader.Uniform("_offset")) {}

void Blur::Copy(GraphicsDevice& device, const Texture& from, const RenderTarget* into, float offset) const {
    device.DrawInto(into);
    device.SetState({});
    shader.Use();
    SetUniform(offsetLocation, offset);
    from.Bind();
    device.DrawFullScreen();
}

void Blur::FitTo(const Texture& source) {
    const int divisor = std::max(downsample, 1);
    const int width = std::max(source.Width() / divisor, 1), height = std::max(source.Height() / divisor, 1);
    Fit(first, width, height);
    Fit(second, width, height);
}

const Texture& Blur::Draw(GraphicsDevice& device, const Texture& source) {
    const RenderTarget* before = device.Target();
    FitTo(source);
    Copy(device, source, &first, 1.5F);
    for (int i = 1; i < passes - 1; ++i) {
        Copy(device, first.Picture(), &second, float(i) + 0.5F);
        std::swap(first, second);
    }
    Copy(device, first.Picture(), &second, float(std::max(passes, 1)) - 0.5F);
    device.DrawInto(before);
    return second.Picture();
}

const Texture& Blur::DrawFromScreen(GraphicsDevice& device) {
    Fit(screen, device.TargetWidth(), device.TargetHeight());
    device.CopyTo(screen);
    return Draw(device, screen.Picture());
}

/// Uses two passes, with distances that come as near to three passes as possible.
const Texture& Blur::DrawFastFromScreen(GraphicsDevice& device) {
    const RenderTarget* before = device.Target();
    Fit(screen, device.TargetWidth() / 2, device.TargetHeight() / 2);
    device.CopyTo(screen);
    FitTo(screen.Picture());
    Copy(device, screen.Picture(), &first, float(downsample) - 1);
    Copy(device, first.Picture(), &second, 1.25F);
    device.DrawInto(before);
    return second.Picture();
}

void Blur::Show(GraphicsDevice& device, const Texture& picture) const {
    Copy(device, picture, device.Target(), 0);
}

}  // namespace harvale
