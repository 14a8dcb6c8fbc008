#include "engine/base/Math.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace harvale {

float MoveTowards(float from, float to, float maxStep) {
    return std::abs(to - from) <= maxStep ? to : from + std::copysign(maxStep, to - from);
}

Vec3 MoveTowards(Vec3 from, Vec3 to, float maxStep) {
    const float distance = glm::length(to - from);
    return distance <= maxStep || distance == 0 ? to : from + (to - from) / distance * maxStep;
}

Vec3 Normalized(Vec3 v) {
    const float length = glm::length(v);
    return length < 1e-5F ? Vec3(0) : v / length;
}

bool SamePlace(Vec3 a, Vec3 b) {
    return glm::dot(a - b, a - b) < 1e-10F;
}

bool Approximately(float a, float b) {
    const float larger = std::max(std::abs(a), std::abs(b));
    return std::abs(a - b) < std::max(1e-6F * larger, 8 * std::numeric_limits<float>::denorm_min());
}

float PingPong(float t, float length) {
    const float wrapped = t - std::floor(t / (2 * length)) * 2 * length;
    return length - std::abs(wrapped - length);
}

}  // namespace harvale
