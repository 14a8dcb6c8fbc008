#pragma once
/// What all painting shares: fonts, icons, styles, the atlas that letters and icons are drawn into, and the shaders.
/// The game has one kit, which must be destroyed before the graphics device.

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

    /// Call it at the start of each frame. Empties a full atlas: all lists that were painted before are stale then.
    void BeginFrame();
    /// Draws a picture that takes a while, or a part of it, unless this frame has drawn enough of them. False while the
    /// picture isn't complete.
    bool Prepare(const Picture& picture);
    /// True when `Prepare` has left a picture incomplete in this frame.
    bool HasPicturesToDraw() const { return turnsMissed > 0; }

    /// Made at the first drawing.
    PaintRenderer& Renderer();

private:
    int turnsLeft = 0, turnsMissed = 0;
    std::unique_ptr<PaintRenderer> renderer;
};

}  // namespace harvale
