#pragma once
/// The layers that a ray or a surface cares about, by name: `LayerMask{"Ground", "Farm"}`, in files ["Ground", "Farm"].

#include <cstdint>
#include <initializer_list>
#include <string_view>

#include "engine/json/Fields.h"

namespace harvale {

class LayerMask {
public:
    /// Contains every layer.
    LayerMask() = default;
    /// Contains only these layers. All masks of the game together can name 63.
    LayerMask(std::initializer_list<std::string_view> layers);
    static LayerMask AllBut(std::initializer_list<std::string_view> layers);
    static LayerMask None() { return AllBut({}).Reversed(); }

    bool Contains(std::string_view layer) const;

private:
    friend bool ReadField(LayerMask& target, const JsonValue& value);
    friend JsonValue WriteField(const LayerMask& value);
    LayerMask Reversed() const;

    uint64_t bits = ~uint64_t(0);
};

bool ReadField(LayerMask& target, const JsonValue& value);
JsonValue WriteField(const LayerMask& value);

}  // namespace harvale
