#pragma once
/// Blurs everything that lies behind it, as panels and popups do with the farm. It must fill the screen:
///
///     {"name": "Shade", "rect": {"anchor": "fill"}, "UiBlur": {}, "Image": {"style": "shade"}}

#include <memory>

#include "engine/ui/Graphic.h"

namespace harvale {

struct UiBlurSettings {
    int blurPasses = 1;  ///< more passes blur further
    int downsample = 1;  ///< shrinks the picture by this factor first: blurs further, and is cheaper
    /// Draws the blur straight onto the screen, at full opacity. If false, the blurred picture fades in with the
    /// element.
    bool copyToFramebuffer = false;
    HARVALE_RECORD(UiBlurSettings, blurPasses, downsample, copyToFramebuffer)
};

class UiBlur : public Graphic {
    HARVALE_COMPONENT(UiBlur)
public:
    UiBlur();
    ~UiBlur() override;
    UiBlurSettings settings;
    /// For panels that hide most of the screen: keeps one blurred picture until the panel fades out, so that nothing
    /// behind it has to be drawn. If false, the picture is renewed in every fourth frame.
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
    /// True if the blurred picture needn't be renewed in this frame.
    bool HasSeenEnough() const;

    struct Seen;
    std::unique_ptr<Seen> seen;  // null until the first picture
    int64_t seenInFrame = 0;
    Vec2 seenScreen{0};
    double shownSince = 0, seenAfter = 0;  // real time, and seconds from then to the last picture
    float takenOver = 0;                   // opacity taken over from a blur that closed as this one opened
};

}  // namespace harvale
