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
    UiBlur();
    ~UiBlur() override;
    UiBlurSettings settings;
    /// What it covers is drawn no more until it fades out: for panels that leave little of it to see. Otherwise it
    /// looks anew in every fourth frame, once all has come to rest.
    bool holdsStill = false;

    bool SeesBehind() const override { return true; }
    float SeenOver(int othersBehind) const override;
    void LookBehind(GraphicsDevice& device) override;
    bool CoversBehind() const override;
    void Paint(Painter& painter, Vec2 size) override;

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    static float SeenTogether();
    void Forget();
    /// What it shows will do for this frame.
    bool HasSeenEnough() const;

    struct Seen;
    std::unique_ptr<Seen> seen;  // from the first picture on
    int64_t seenInFrame = 0;
    Vec2 seenScreen{0};
    double shownSince = 0, seenAfter = 0;  // in real seconds
    float takenOver = 0;                   // of others that went as it came
};

}  // namespace harvale
