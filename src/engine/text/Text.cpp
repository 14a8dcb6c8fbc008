#include "engine/text/Text.h"

#include <algorithm>

namespace harvale {
namespace {

constexpr char32_t unreadable = 0xFFFD;

/// Capital letters: every `step`th code from `first` to `last`. Each small letter comes `toSmall` codes after its
/// capital.
struct Alphabet {
    char32_t first, last;
    int toSmall, step;
};
constexpr Alphabet alphabets[] = {
    {0x41, 0x5A, 32, 1},   {0xC0, 0xD6, 32, 1},   {0xD8, 0xDE, 32, 1},    {0x100, 0x12E, 1, 2},
    {0x132, 0x136, 1, 2},  {0x139, 0x147, 1, 2},  {0x14A, 0x176, 1, 2},   {0x179, 0x17D, 1, 2},
    {0x1A0, 0x1A0, 1, 1},  {0x1AF, 0x1AF, 1, 1},  {0x391, 0x3A1, 32, 1},  {0x3A3, 0x3A9, 32, 1},
    {0x400, 0x40F, 80, 1}, {0x410, 0x42F, 32, 1}, {0x1E00, 0x1E94, 1, 2}, {0x1EA0, 0x1EFE, 1, 2},
};

bool HasCapital(const Alphabet& letters, char32_t c) {
    return c >= letters.first && c <= letters.last && (c - letters.first) % letters.step == 0;
}

char32_t LowerOf(char32_t c) {
    for (const Alphabet& letters : alphabets) {
        if (HasCapital(letters, c)) return c + letters.toSmall;
    }
    return c;
}

char32_t UpperOf(char32_t c) {
    for (const Alphabet& letters : alphabets) {
        if (HasCapital(letters, c - letters.toSmall)) return c - letters.toSmall;
    }
    return c;
}

std::string Changed(std::string_view text, char32_t (*change)(char32_t)) {
    std::string changed;
    changed.reserve(text.size());
    while (!text.empty()) AppendCharacter(changed, change(TakeCharacter(text)));
    return changed;
}

bool IsBlank(char c) {
    return c == ' ' || (c >= '\t' && c <= '\r');
}
bool IsInside(char c) {
    return (c & 0xC0) == 0x80;
}

/// Length in bytes of the character that begins with this byte; 0 when none can begin with it.
int LengthFrom(unsigned char first) {
    if (first < 0x80) return 1;
    if (first < 0xC2) return 0;
    if (first < 0xE0) return 2;
    if (first < 0xF0) return 3;
    return first < 0xF5 ? 4 : 0;
}

bool IsCharacter(char32_t c, int length) {
    constexpr char32_t lowest[] = {0, 0, 0x80, 0x800, 0x10000};
    return c >= lowest[length] && c <= 0x10FFFF && (c < 0xD800 || c > 0xDFFF);
}

/// The length and value of the whole character at the start, or length 1 and U+FFFD.
std::pair<int, char32_t> Decode(std::string_view text) {
    const int length = LengthFrom(text[0]);
    if (length == 1) return {1, text[0]};
    if (length == 0 || size_t(length) > text.size()) return {1, unreadable};
    char32_t character = text[0] & (0x7F >> length);
    for (int i = 1; i < length; ++i) {
        if (!IsInside(text[i])) return {1, unreadable};
        character = character << 6 | (text[i] & 0x3F);
    }
    if (!IsCharacter(character, length)) return {1, unreadable};
    return {length, character};
}

}  // namespace

std::string ToLower(std::string_view text) {
    return Changed(text, LowerOf);
}
std::string ToUpper(std::string_view text) {
    return Changed(text, UpperOf);
}

int CompareIgnoreCase(std::string_view a, std::string_view b) {
    while (!a.empty() && !b.empty()) {
        const char32_t first = LowerOf(TakeCharacter(a)), second = LowerOf(TakeCharacter(b));
        if (first != second) return first < second ? -1 : 1;
    }
    return int(!a.empty()) - int(!b.empty());
}

bool EqualsIgnoreCase(std::string_view a, std::string_view b) {
    // Small and capital letters take the same number of bytes.
    return a.size() == b.size() && CompareIgnoreCase(a, b) == 0;
}

bool ContainsIgnoreCase(std::string_view text, std::string_view part) {
    return ToLower(text).find(ToLower(part)) != std::string::npos;
}

std::string_view Trim(std::string_view text) {
    while (!text.empty() && IsBlank(text.front())) text.remove_prefix(1);
    while (!text.empty() && IsBlank(text.back())) text.remove_suffix(1);
    return text;
}

std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> pieces;
    for (size_t end; (end = text.find(separator)) != std::string_view::npos; text.remove_prefix(end + 1)) {
        pieces.push_back(text.substr(0, end));
    }
    pieces.push_back(text);
    return pieces;
}

std::string ReplaceAll(std::string_view text, std::string_view piece, std::string_view by) {
    std::string result;
    if (piece.empty()) return std::string(text);
    for (size_t at; (at = text.find(piece)) != std::string_view::npos; text.remove_prefix(at + piece.size())) {
        result.append(text.substr(0, at)).append(by);
    }
    return result.append(text);
}

char32_t TakeCharacter(std::string_view& rest) {
    const auto [length, character] = Decode(rest);
    rest.remove_prefix(length);
    return character;
}

size_t NextCharacter(std::string_view text, size_t position) {
    if (position >= text.size()) return text.size();
    return position + Decode(text.substr(position)).first;
}

size_t CountCharacters(std::string_view text) {
    size_t count = 0;
    for (size_t at = 0; at < text.size(); at = NextCharacter(text, at)) ++count;
    return count;
}

std::string_view FirstCharacters(std::string_view text, size_t count) {
    size_t end = 0;
    for (; count > 0 && end < text.size(); --count) end = NextCharacter(text, end);
    return text.substr(0, end);
}

void AppendCharacter(std::string& text, char32_t c) {
    if (c > 0x10FFFF || (c >= 0xD800 && c <= 0xDFFF)) c = unreadable;
    if (c < 0x80) {
        text += char(c);
        return;
    }
    if (c < 0x800) {
        text += char(0xC0 | c >> 6);
    } else if (c < 0x10000) {
        text += char(0xE0 | c >> 12);
        text += char(0x80 | (c >> 6 & 0x3F));
    } else {
        text += char(0xF0 | c >> 18);
        text += char(0x80 | (c >> 12 & 0x3F));
        text += char(0x80 | (c >> 6 & 0x3F));
    }
    text += char(0x80 | (c & 0x3F));
}

}  // namespace harvale
