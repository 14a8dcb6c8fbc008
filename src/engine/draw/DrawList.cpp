#include "engine/draw/DrawList.h"

namespace harvale {

void DrawList::Clear() {
    items.clear();
    billboards.clear();
    lines.clear();
    linePoints.clear();
}

void DrawList::AddLine(std::span<const Vec3> points, const LineStyle& style) {
    if (points.size() < 2) return;
    lines.push_back({linePoints.size(), points.size(), style});
    linePoints.insert(linePoints.end(), points.begin(), points.end());
}

}  // namespace harvale
