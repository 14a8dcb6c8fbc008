#include "engine/paint/PaintList.h"

namespace harvale {

PackedColor Pack(Color color) {
    const float alpha = Clamp01(color.a);
    const auto byte = [](float part) { return uint32_t(Clamp01(part) * 255 + 0.5f); };
    return byte(color.r * alpha) | byte(color.g * alpha) << 8 | byte(color.b * alpha) << 16 | byte(alpha) << 24;
}

void PaintList::Clear() {
    shapes.clear();
    shapeGroups.clear();
    sprites.clear();
    spriteGroups.clear();
    steps.clear();
}

}  // namespace harvale
