#pragma once
/// Mixes values into one number that changes when any of them does: a cheap way to notice a written field.

#include <bit>
#include <cstddef>
#include <string_view>

#include "engine/base/Math.h"

namespace harvale {

class MarkOf {
public:
    MarkOf& Add(size_t value) {
        mark = (std::rotl(mark, 7) ^ value) * 0x9E3779B97F4A7C15;
        return *this;
    }
    MarkOf& Add(float value) { return Add(size_t(std::bit_cast<uint32_t>(value))); }
    MarkOf& Add(Vec2 value) { return Add(value.x).Add(value.y); }
    MarkOf& Add(Vec4 value) { return Add(value.x).Add(value.y).Add(value.z).Add(value.w); }
    MarkOf& Add(std::string_view value) { return Add(std::hash<std::string_view>()(value)); }
    /// Never 0, which stands for "nothing known yet".
    size_t Value() const { return mark | 1; }

private:
    size_t mark = 0;
};

}  // namespace harvale
