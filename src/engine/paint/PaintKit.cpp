#include "engine/paint/PaintKit.h"

#include "engine/paint/PaintRenderer.h"
#include "engine/paint/Picture.h"

namespace harvale {
namespace {

/// How many pictures of models, or parts of large ones, may be drawn after one `BeginFrame`: without a graphics card,
/// each takes some milliseconds.
constexpr int picturesPerFrame = 2;

}  // namespace

PaintKit::PaintKit(const std::string& assets) : fonts(atlas, assets + "/fonts") {
    icons.Load(assets + "/icons/icons.txt");
    look.Load(assets + "/look/styles.json");
}

PaintKit::~PaintKit() = default;

void PaintKit::BeginFrame() {
    atlas.EmptyWhenFull();
    turnsLeft = picturesPerFrame;
    turnsMissed = 0;
}

bool PaintKit::Prepare(const Picture& picture) {
    if (turnsLeft > 0) {
        turnsLeft -= picture.IsDrawn() ? picturesPerFrame : 1;  // a large bitmap takes longer than a model
        if (picture.Prepare()) return true;
    }
    ++turnsMissed;
    return false;
}

PaintRenderer& PaintKit::Renderer() {
    if (!renderer) renderer = std::make_unique<PaintRenderer>();
    return *renderer;
}

}  // namespace harvale
