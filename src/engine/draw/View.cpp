#include "engine/draw/View.h"

#include <glm/gtc/matrix_transform.hpp>

namespace harvale {

View View::LookingAt(Vec3 eye, Vec3 target, float height, float shape, float nearest, float farthest) {
    const Mat4 projection = glm::perspectiveLH_NO(glm::radians(height), shape, nearest, farthest);
    return {projection * glm::lookAtLH(eye, target, Vec3(0, 1, 0)), eye};
}

bool View::Sees(Vec3 center, float radius) const {
    const Mat4 rows = glm::transpose(worldToClip);
    for (int side = 0; side < 6; ++side) {
        const Vec4 plane = side % 2 ? rows[3] + rows[side / 2] : rows[3] - rows[side / 2];
        if (glm::dot(plane, Vec4(center, 1)) < -radius * glm::length(Vec3(plane))) return false;
    }
    return true;
}

}  // namespace harvale
