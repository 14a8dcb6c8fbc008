#pragma once
/// The game's shared random numbers. Tests seed them.

#include <cstdint>
#include <random>

#include "engine/base/Math.h"

namespace harvale {

class Random {
public:
    explicit Random(uint32_t seed = std::random_device{}()) : generator(seed) {}
    void Seed(uint32_t seed) { generator.seed(seed); }
    /// A whole number from `low` to `high` - 1; `low` when `high` isn't larger.
    int Range(int low, int high) { return high <= low ? low : std::uniform_int_distribution(low, high - 1)(generator); }
    /// A number from low to high, both included.
    float Range(float low, float high) { return low + (high - low) * float(generator()) / float(std::mt19937::max()); }
    /// A random index into the list, each equally likely; 0 when the list is empty.
    size_t IndexOf(const auto& list) { return size_t(Range(0, int(std::size(list)))); }
    /// A point inside the sphere of radius 1 around the origin, anywhere equally likely.
    Vec3 PointInSphere();

    static Random& Shared();

private:
    std::mt19937 generator;
};

}  // namespace harvale
