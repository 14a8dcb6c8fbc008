#pragma once
/// What all painting shares: fonts, icons, styles, the atlas that letters and icons are drawn into, and the shaders.
/// The game has one; it must go before the graphics device does.

#include <memory>

#include "engine/paint/Atlas.h"
#include "engine/paint/Fonts.h"
#include "engine/paint/Icons.h"
#include "engine/paint/Look.h"

namespace harvale {

class PaintRenderer;
class Picture;

class PaintKit {
public:
    Atlas atlas;
    Fonts fonts;
    Icons icons{atlas};
    Look look;

    /// `assets` is the folder that holds fonts/, icons/ and look/. Missing files are logged, and what needs them stays
    /// invisible.
    explicit PaintKit(const std::string& assets);
    ~PaintKit();

    /// Call it once before anything of a frame is painted: makes room when the atlas has become full. Lists that were
    /// painted before are stale then.
    void BeginFrame();
    /// Takes one of the frame's turns for a picture that takes a while. False when there are none left, or when the
    /// picture needs another one.
    bool Prepare(const Picture& picture);
    /// Whether that was so in this frame.
    bool HasPicturesToDraw() const { return turnsMissed > 0; }

    /// Made at the first drawing.
    PaintRenderer& Renderer();

private:
    int turnsLeft = 0, turnsMissed = 0;
    std::unique_ptr<PaintRenderer> renderer;
};

}  // namespace harvale
