#pragma once
/// Steps through UTF-8 text by whole characters. Bytes that are no UTF-8 count as one character each.

#include <cstddef>
#include <string_view>

namespace harvale {

/// How many bytes the character at `at` takes; 0 at the end of the text.
inline size_t CharacterBytes(std::string_view text, size_t at) {
    if (at >= text.size()) return 0;
    const auto first = static_cast<unsigned char>(text[at]);
    const size_t wanted = first < 0xC0 ? 1 : first < 0xE0 ? 2 : first < 0xF0 ? 3 : 4;
    size_t bytes = 1;
    while (bytes < wanted && at + bytes < text.size() && (text[at + bytes] & 0xC0) == 0x80) ++bytes;
    return bytes;
}

inline size_t CountCharacters(std::string_view text) {
    size_t count = 0;
    for (size_t at = 0; at < text.size(); at += CharacterBytes(text, at)) ++count;
    return count;
}

}  // namespace harvale
