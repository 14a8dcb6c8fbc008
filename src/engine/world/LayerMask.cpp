/*
 * Turns layer names into bits, numbered in the order in which masks first name them. The list of
 * names is shared by all masks and grows when a mask is made or read, while `Contains` merely
 * looks names up.
 */
#include "engine/world/LayerMask.h"

#include "engine/base/Log.h"

namespace harvale {
namespace {

/// The bit for all layers that no mask has named.
constexpr size_t unnamed = 63;

// Created at the first call, so masks that are themselves static can use it during start-up.
std::vector<std::string>& Names() {
    static std::vector<std::string> names;
    return names;
}

size_t Find(std::string_view layer) {
    const auto& names = Names();
    const auto found = std::find(names.begin(), names.end(), layer);
    return found == names.end() ? unnamed : size_t(found - names.begin());
}

// Once 63 names are taken, a further one is logged and gets the shared bit 63.
uint64_t BitOf(std::string_view layer) {
    if (Find(layer) == unnamed) {
        if (Names().size() == unnamed)
            Log::Error("There are too many layers for \"{}\"", layer);
        else
            Names().emplace_back(layer);
    }
    return uint64_t(1) << Find(layer);
}

}  // namespace

LayerMask::LayerMask(std::initializer_list<std::string_view> layers) : bits(0) {
    for (const std::string_view layer : layers) bits |= BitOf(layer);
}

// Bit 63 gets set too, so `AllBut` also contains layers that no mask has named yet.
LayerMask LayerMask::Reversed() const {
    LayerMask mask;
    mask.bits = ~bits;
    return mask;
}

LayerMask LayerMask::AllBut(std::initializer_list<std::string_view> layers) {
    return LayerMask(layers).Reversed();
}

bool LayerMask::Contains(std::string_view layer) const {
    return bits == ~uint64_t(0) || (bits >> Find(layer) & 1) != 0;
}

// Anything but a list leaves the target as it was; an empty list gives a mask without layers.
bool ReadField(LayerMask& target, const JsonValue& value) {
    if (!value.IsList()) return false;
    target.bits = 0;
    for (const JsonValue& layer : value.Items()) target.bits |= BitOf(layer.AsText());
    return true;
}

JsonValue WriteField(const LayerMask& value) {
    JsonValue::List layers;
    for (size_t i = 0; i < Names().size(); ++i) {
        if (value.bits >> i & 1) layers.emplace_back(Names()[i]);
    }
    return layers;
}

}  // namespace harvale
