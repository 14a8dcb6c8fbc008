#pragma once
/// Computes a hash of several values: a cheap way to notice that a field has been written.

#include <bit>
#include <cstddef>
#include <string_view>

#include "engine/base/Math.h"

namespace harvale {

class Hasher {
public:
    Hasher& Add(size_t value) {
        hash = (std::rotl(hash, 7) ^ value) * 0x9E3779B97F4A7C15;
        return *this;
    }
    Hasher& Add(float value) { return Add(size_t(std::bit_cast<uint32_t>(value))); }
    Hasher& Add(Vec2 value) { return Add(value.x).Add(value.y); }
    Hasher& Add(Vec4 value) { return Add(value.x).Add(value.y).Add(value.z).Add(value.w); }
    Hasher& Add(std::string_view value) { return Add(std::hash<std::string_view>()(value)); }
    /// Never 0, which stands for "nothing known yet".
    size_t Value() const { return hash | 1; }

private:
    size_t hash = 0;
};

}  // namespace harvale
