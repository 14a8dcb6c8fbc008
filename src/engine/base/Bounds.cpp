#include "engine/base/Bounds.h"

namespace harvale {

Bounds Transformed(const Bounds& box, const Mat4& toWorld) {
    if (box.IsEmpty()) return box;
    const Vec3 center = Vec3(toWorld * Vec4(box.Center(), 1));
    const Vec3 half = box.Size() * 0.5F;
    const Vec3 reach =
        glm::abs(Vec3(toWorld[0])) * half.x + glm::abs(Vec3(toWorld[1])) * half.y + glm::abs(Vec3(toWorld[2])) * half.z;
    return {center - reach, center + reach};
}

}  // namespace harvale
