#pragma once
/// A map with texts as keys. A look-up takes any kind of text, without copying it.

#include <string>
#include <string_view>
#include <unordered_map>

namespace harvale {

struct TextHash {
    using is_transparent = void;
    size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};

template <class T>
using TextMap = std::unordered_map<std::string, T, TextHash, std::equal_to<>>;

}  // namespace harvale
