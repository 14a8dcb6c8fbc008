#pragma once

#include <limits>

#include "engine/base/Math.h"

namespace harvale {

/// The part of `v` along `direction`; none along a direction without length.
inline Vec3 Along(Vec3 direction, Vec3 v) {
    const float square = glm::dot(direction, direction);
    return square < std::numeric_limits<float>::min() ? Vec3(0) : direction * (glm::dot(v, direction) / square);
}

}  // namespace harvale
