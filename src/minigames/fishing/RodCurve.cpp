#include "minigames/fishing/RodCurve.h"

#include "minigames/fishing/Along.h"

namespace harvale {
namespace {

constexpr float negligible = 1e-5F;

float Cn_m(int n, int m) {
    float count = 1;
    for (int i = 1; i <= m; ++i) count = count * float(n - m + i) / float(i);
    return count;
}

/// Bernstein polynomial: the weight of control point `i` in a Bezier curve of degree `n`.
float Weight(int n, int i, float t) {
    return Cn_m(n, i) * std::pow(t, float(i)) * std::pow(1 - t, float(n - i));
}

bool LeavesLine(Vec3 point) {
    return std::abs(point.x) >= negligible || std::abs(point.z) >= negligible;
}

}  // namespace

RodCurve::RodCurve(std::vector<Vec3> controlPoints) : points(std::move(controlPoints)) {
    for (size_t i = 1; i < points.size() && !IsBent(); ++i) {
        if (LeavesLine(points[i])) bend = {points[i].x, 0, points[i].z};
    }
}

Vec3 RodCurve::PointAt(float t) const {
    const int n = int(points.size()) - 1;
    Vec3 place{0};
    for (int i = 0; i <= n; ++i) place += points[size_t(i)] * Weight(n, i, t);
    return place;
}

Vec3 RodCurve::TangentAt(float t) const {
    const int n = int(points.size()) - 1;
    Vec3 tangent{0};
    for (int i = 0; i < n; ++i) {
        tangent += (points[size_t(i) + 1] - points[size_t(i)]) * (float(n) * Weight(n - 1, i, t));
    }
    return tangent;
}

Vec3 RodCurve::NormalAt(float t, Vec3 straight) const {
    const Vec3 aside = Along(bend, straight), tangent = TangentAt(t);
    if (!LeavesLine(tangent)) return aside;
    const float side = (glm::dot(straight, bend) > 0 ? 1.F : -1.F) * (tangent.y > 0 ? 1.F : -1.F);
    Vec3 normal(side * tangent.x, 0, side * tangent.z);
    if (std::abs(tangent.y) < negligible)
        normal = {0, glm::dot(straight, bend) > 0 ? -1 : 1, 0};
    else
        normal.y = -(tangent.x * normal.x + tangent.z * normal.z) / tangent.y;
    return Normalized(normal) * glm::length(aside);
}

Vec3 RodCurve::Bent(Vec3 straight, float length) const {
    const float t = straight.y / length;
    const Vec3 aside = Along(bend, straight);
    return PointAt(t) + NormalAt(t, straight) + Vec3(straight.x - aside.x, -aside.y, straight.z - aside.z);
}

}  // namespace harvale
