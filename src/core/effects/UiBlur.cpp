#include "core/effects/UiBlur.h"

#include "engine/base/Clock.h"
#include "engine/draw/Blur.h"
#include "engine/paint/Painter.h"
#include "engine/paint/Picture.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Screen.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(UiBlur, Graphic, settings, holdsStill)

namespace {

/// Shared by all. It goes with the last element that has it, and so before the graphics device.
std::shared_ptr<Blur> ShareBlur() {
    static std::weak_ptr<Blur> existing;
    std::shared_ptr<Blur> shared = existing.lock();
    if (!shared) existing = shared = std::make_shared<Blur>();
    return shared;
}

}  // namespace

struct UiBlur::Seen {
    std::shared_ptr<Blur> blur = ShareBlur();
    RenderTarget target{1, 1};
    /// Its texture is that of the target, which grows with the first look.
    std::shared_ptr<const Picture> picture =
        std::make_shared<Picture>(std::shared_ptr<const Texture>(std::shared_ptr<void>(), &target.Picture()));
};

UiBlur::UiBlur() {
    takesTaps = false;
}

UiBlur::~UiBlur() = default;

void UiBlur::OnEnable() {
    shownSince = Clock::Get().RealSeconds();
    seenInFrame = 0;
}

/// Closed panels keep no pictures, but some are still seen to fade.
void UiBlur::OnDisable() {
    constexpr double hasFadedOut = 1;
    CallLater(hasFadedOut, [this] {
        if (seen && !IsObjectActive()) seen->target = RenderTarget();
    });
}

bool UiBlur::HasSeenEnough() const {
    constexpr int64_t framesBetweenLooks = 4;
    constexpr double hasFadedIn = 0.25;
    constexpr double othersHaveGone = 0.3;  // the display, a menu or a panel that has led here
    const int64_t age = Clock::Get().FrameCount() - seenInFrame;
    if (settings.copyToFramebuffer || seenInFrame == 0 || age == 0 || seenScreen != Screen::Size()) return false;
    const double shownFor = Clock::Get().RealSeconds() - shownSince;
    // What has led here would stand there twice, as it was a moment ago.
    if (shownFor < othersHaveGone && CanvasGroup::IsAnyLeaving()) return false;
    return age < framesBetweenLooks || shownFor < hasFadedIn || (holdsStill && seenAfter >= othersHaveGone);
}

bool UiBlur::CoversBehind() const {
    return color().a >= 1 && HasSeenEnough();
}

void UiBlur::Paint(Painter& painter, Vec2 size) {
    if (!seen) seen = std::make_unique<Seen>();
    if (!settings.copyToFramebuffer) painter.Picture(seen->picture, {0, 0, size.x, size.y}, {.tint = color()});
}

void UiBlur::LookBehind(GraphicsDevice& device) {
    if (!seen || HasSeenEnough()) return;
    Blur& blur = *seen->blur;
    blur.passes = settings.blurPasses;
    blur.downsample = settings.downsample;
    const Texture& soft = blur.DrawFromScreen(device);
    if (settings.copyToFramebuffer) return blur.Show(device, soft);

    RenderTarget& target = seen->target;
    if (target.Width() != soft.Width() || target.Height() != soft.Height()) {
        target = RenderTarget(soft.Width(), soft.Height());
    }
    const RenderTarget* screen = device.Target();
    device.DrawInto(&target);
    blur.Show(device, soft);
    device.DrawInto(screen);
    seenInFrame = Clock::Get().FrameCount();
    seenScreen = Screen::Size();
    seenAfter = Clock::Get().RealSeconds() - shownSince;
}

}  // namespace harvale
