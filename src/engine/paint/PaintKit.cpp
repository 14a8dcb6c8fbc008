#include "engine/paint/PaintKit.h"

#include "engine/paint/PaintRenderer.h"

namespace harvale {

PaintKit::PaintKit(const std::string& assets) : fonts(atlas, assets + "/fonts") {
    icons.Load(assets + "/icons/icons.txt");
    look.Load(assets + "/look/styles.json");
}

PaintKit::~PaintKit() = default;

PaintRenderer& PaintKit::Renderer() {
    if (!renderer) renderer = std::make_unique<PaintRenderer>();
    return *renderer;
}

}  // namespace harvale
