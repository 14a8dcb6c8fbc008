#pragma once

#include <limits>

#include "engine/base/Math.h"

namespace harvale {

/// Projection of `v` onto `direction`; zero when `direction` has no length.
inline Vec3 Along(Vec3 direction, Vec3 v) {
    const float square = glm::dot(direction, direction);
    return square < std::numeric_limits<float>::min() ? Vec3(0) : direction * (glm::dot(v, direction) / square);
}

}  // namespace harvale
