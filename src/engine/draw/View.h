#pragma once
/// Where a picture of the world is taken from.

#include "engine/base/Math.h"

namespace harvale {

struct View {
    Mat4 worldToClip{1};
    Vec3 eye{0};
    bool operator==(const View&) const = default;

    /// `height` is the angle from the lower to the upper edge, in degrees; `shape` is width by height of the picture.
    static View LookingAt(Vec3 eye, Vec3 target, float height, float shape, float nearest = 0.3F, float farthest = 400);

    /// Directions in the world, of length 1: towards the right and the upper edge of the picture.
    Vec3 Right() const { return glm::normalize(Vec3(worldToClip[0][0], worldToClip[1][0], worldToClip[2][0])); }
    Vec3 Up() const { return glm::normalize(Vec3(worldToClip[0][1], worldToClip[1][1], worldToClip[2][1])); }
    /// False only when a sphere lies outside the picture.
    bool Sees(Vec3 center, float radius) const;
    /// Grows with the distance in front of the camera, with and without perspective.
    float DepthOf(Vec3 point) const {
        return worldToClip[0][2] * point.x + worldToClip[1][2] * point.y + worldToClip[2][2] * point.z +
               worldToClip[3][2];
    }
};

}  // namespace harvale
