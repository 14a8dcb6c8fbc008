#include "core/effects/UiBlur.h"

#include "engine/draw/Blur.h"
#include "engine/paint/Painter.h"
#include "engine/paint/Picture.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(UiBlur, Graphic, settings)

struct UiBlur::Shared {
    Blur blur;
    RenderTarget shown{1, 1};
    /// Its texture is that of the target, which grows when the first picture is there.
    std::shared_ptr<const Picture> picture =
        std::make_shared<Picture>(std::shared_ptr<const Texture>(std::shared_ptr<void>(), &shown.Picture()));
};

/// Goes with the last element that has it, and so before the graphics device.
std::shared_ptr<UiBlur::Shared> UiBlur::Share() {
    static std::weak_ptr<Shared> existing;
    std::shared_ptr<Shared> shared = existing.lock();
    if (!shared) existing = shared = std::make_shared<Shared>();
    return shared;
}

void UiBlur::Paint(Painter& painter, Vec2 size) {
    if (!shared) shared = Share();
    if (!settings.copyToFramebuffer) painter.Picture(shared->picture, {0, 0, size.x, size.y}, {.tint = color()});
}

void UiBlur::LookBehind(GraphicsDevice& device) {
    if (!shared) return;
    Blur& blur = shared->blur;
    blur.passes = settings.blurPasses;
    blur.downsample = settings.downsample;
    const Texture& soft = blur.DrawFromScreen(device);
    if (settings.copyToFramebuffer) return blur.Show(device, soft);

    RenderTarget& shown = shared->shown;
    if (shown.Width() != soft.Width() || shown.Height() != soft.Height()) {
        shown = RenderTarget(soft.Width(), soft.Height());
    }
    const RenderTarget* screen = device.Target();
    device.DrawInto(&shown);
    blur.Show(device, soft);
    device.DrawInto(screen);
}

}  // namespace harvale
