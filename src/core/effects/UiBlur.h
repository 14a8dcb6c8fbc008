#pragma once
/// Blurs everything that lies behind it, as panels and popups do with the farm. It must fill the screen:
///
///     {"name": "Shade", "rect": {"anchor": "fill"}, "UiBlur": {}, "Image": {"style": "shade"}}

#include <memory>

#include "engine/ui/Graphic.h"

namespace harvale {

struct UiBlurSettings {
    int blurPasses = 1;  ///< each reaches further than the one before
    int downsample = 1;  ///< blurs a picture whose sides are this many times shorter: further and cheaper
    /// Blurs the screen itself, whatever the opacity of the element. Otherwise the blurred picture fades in with it.
    bool copyToFramebuffer = false;
    HARVALE_RECORD(UiBlurSettings, blurPasses, downsample, copyToFramebuffer)
};

class UiBlur : public Graphic {
    HARVALE_COMPONENT(UiBlur)
public:
    UiBlur() { takesTaps = false; }
    UiBlurSettings settings;

    bool SeesBehind() const override { return true; }
    void LookBehind(GraphicsDevice& device) override;
    bool CoversBehind() const override { return !settings.copyToFramebuffer && color().a >= 1; }
    void Paint(Painter& painter, Vec2 size) override;

private:
    /// Shared by all: each blurred picture is on the screen before the next one is made.
    struct Shared;
    static std::shared_ptr<Shared> Share();
    std::shared_ptr<Shared> shared;
};

}  // namespace harvale
