#include "core/effects/UiBlur.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/ProcessValue.h"
#include "engine/draw/Blur.h"
#include "engine/paint/Painter.h"
#include "engine/paint/Picture.h"
#include "engine/ui/ElementRoles.h"
#include "engine/ui/Screen.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(UiBlur, Graphic, settings, holdsStill)

namespace {

/// Returns the `Blur` that all elements share. It is destroyed with the last element, and so before the graphics
/// device.
std::shared_ptr<Blur> ShareBlur() {
    static std::weak_ptr<Blur> existing;
    std::shared_ptr<Blur> shared = existing.lock();
    if (!shared) existing = shared = std::make_shared<Blur>();
    return shared;
}

/// Seconds that other elements take to leave the screen when the blur appears. Until then it is renewed in each frame:
/// an older picture would show them a second time.
constexpr double othersHaveGone = 0.3;

ProcessValue<std::vector<UiBlur*>> shown;  // also those that are still fading out

}  // namespace

struct UiBlur::Seen {
    std::shared_ptr<Blur> blur = ShareBlur();
    RenderTarget target{1, 1};
    /// Refers to the target's texture, which gets its real size in `LookBehind`.
    std::shared_ptr<const Picture> picture =
        std::make_shared<Picture>(std::shared_ptr<const Texture>(std::shared_ptr<void>(), &target.Picture()));
};

UiBlur::UiBlur() {
    takesTaps = false;
}

UiBlur::~UiBlur() {
    std::erase(*shown, this);
}

void UiBlur::OnEnable() {
    std::erase(*shown, this);
    shown->push_back(this);
    shownSince = Clock::Get().RealSeconds();
    seenInFrame = 0;
    takenOver = 0;
}

void UiBlur::OnDisable() {
    constexpr double hasFadedOut = 1;
    CallLater(hasFadedOut, [this] {
        // By now the element may have been shown again, or be fading out a second time.
        if (!IsObjectActive() && GroupsAbove::Of(&object()).alpha == 0) Forget();
    });
}

/// Frees the blurred picture once the panel is closed.
void UiBlur::Forget() {
    std::erase(*shown, this);
    if (seen) seen->target = RenderTarget();
}

/// Returns the opacity of all blurs together. When one panel replaces another, its blur starts at the old one's
/// opacity: the screen doesn't flicker.
float UiBlur::SeenTogether() {
    float here = 0, going = 0;
    const auto isGoing = [](const UiBlur& blur) {
        return !blur.IsObjectActive() || GroupsAbove::Of(&blur.object()).isLeaving;
    };
    for (const UiBlur* blur : *shown) going += isGoing(*blur) ? GroupsAbove::Of(&blur->object()).alpha : 0;
    for (UiBlur* blur : *shown) {
        if (isGoing(*blur)) continue;
        const float alpha = GroupsAbove::Of(&blur->object()).alpha;
        if (alpha < 1) blur->takenOver = std::max(blur->takenOver, std::min(going, 1.0F));
        if (going <= 0 && alpha >= 1) blur->takenOver = 0;
        here += std::max(alpha, blur->takenOver);
        going -= blur->takenOver;
    }
    return here + std::max(going, 0.0F);
}

/// The rear blur appears first and goes last; those in front of it fade in and out.
float UiBlur::SeenOver(int othersBehind) const {
    return Clamp01(SeenTogether() - float(othersBehind));
}

bool UiBlur::HasSeenEnough() const {
    constexpr int64_t framesBetweenLooks = 4;
    const int64_t age = Clock::Get().FrameCount() - seenInFrame;
    if (settings.copyToFramebuffer || seenInFrame == 0 || age == 0 || seenScreen != Screen::Size()) return false;
    return seenAfter >= othersHaveGone && (holdsStill || age < framesBetweenLooks);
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
    seenAfter = Clock::Get().RealSeconds() - shownSince;
    Blur& blur = *seen->blur;
    blur.passes = settings.blurPasses;
    blur.downsample = settings.downsample;
    const Texture& soft = seenAfter < othersHaveGone ? blur.DrawFastFromScreen(device) : blur.DrawFromScreen(device);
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
}

}  // namespace harvale
