/*
 * Hands a line's points to the draw list in world space, moving them there first when they are
 * relative to the object.
 */
#include "engine/world/LineView.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(LineView, Component, isInWorld, points, startWidth, endWidth, startColor, endColor)

void LineView::SetWidths(float start, float end) {
    startWidth = start;
    endWidth = end;
}

void LineView::SetColors(Color start, Color end) {
    startColor = start;
    endColor = end;
}

void LineView::AddTo(DrawList& list) const {
    if (points.size() < 2) return;
    // A member, so that its memory is reused by the next call.
    placed = points;
    if (!isInWorld) {
        for (Vec3& point : placed) point = transform().ToWorld(point);
    }
    list.AddLine(placed, {startWidth, endWidth, startColor, endColor});
}

}  // namespace harvale
