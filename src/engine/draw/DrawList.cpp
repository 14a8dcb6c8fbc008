#include "engine/draw/DrawList.h"

#include <algorithm>

namespace harvale {

Sphere BoundingSphere(const DrawItem& item) {
    const Bounds& box = item.mesh->Box();
    const Vec3 squares(glm::dot(Vec3(item.toWorld[0]), Vec3(item.toWorld[0])),
                       glm::dot(Vec3(item.toWorld[1]), Vec3(item.toWorld[1])),
                       glm::dot(Vec3(item.toWorld[2]), Vec3(item.toWorld[2])));
    const float scale = std::sqrt(std::max({squares.x, squares.y, squares.z}));
    return {Vec3(item.toWorld * Vec4(box.Center(), 1)), glm::length(box.Size()) / 2 * scale};
}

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
