#pragma once
/// Vectors, rotations and colours. y is up, the ground is x and z; yaw 0 looks along +z and grows towards +x.

#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

#include <cstdint>

namespace harvale {

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Quat = glm::quat;
using Mat4 = glm::mat4;

/// A colour with straight (not premultiplied) alpha, each part 0 to 1.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    static constexpr Color FromHex(uint32_t rgb, float alpha = 1) {
        return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, alpha};
    }
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    constexpr bool operator==(const Color&) const = default;
};

/// x and y of the lower left corner, and the size. Interface coordinates grow to the right and upwards.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    bool Contains(Vec2 p) const { return p.x >= x && p.x < x + width && p.y >= y && p.y < y + height; }
    Vec2 Center() const { return {x + width / 2, y + height / 2}; }
    bool operator==(const Rect&) const = default;
};

inline float Clamp01(float t) {
    return t < 0 ? 0 : t > 1 ? 1 : t;
}
/// Linear blend whose factor is limited to 0..1.
inline float Lerp(float a, float b, float t) {
    return a + (b - a) * Clamp01(t);
}
inline Vec3 Lerp(Vec3 a, Vec3 b, float t) {
    return a + (b - a) * Clamp01(t);
}
inline Color Lerp(Color a, Color b, float t) {
    return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}
/// Steps towards the target and never past it.
float MoveTowards(float from, float to, float maxStep);
Vec3 MoveTowards(Vec3 from, Vec3 to, float maxStep);
/// The vector with length 1, or zero when it is shorter than 1e-5.
Vec3 Normalized(Vec3 v);
/// Equal within a squared distance of 1e-10.
bool SamePlace(Vec3 a, Vec3 b);
/// Equal within 1e-6 of the larger magnitude, or 8 times the smallest float.
bool Approximately(float a, float b);
/// 3t^2 - 2t^3 of t limited to 0..1.
inline float SmoothStep01(float t) {
    t = Clamp01(t);
    return t * t * (3 - 2 * t);
}
/// Runs from 0 to length and back again.
float PingPong(float t, float length);

}  // namespace harvale
