#include "session/signin/EmailAddress.h"

#include <algorithm>
#include <vector>

#include "engine/text/Text.h"

namespace harvale {
namespace {

constexpr size_t longestAddress = 254;

bool IsLetter(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
}
bool IsDigit(char c) {
    return c >= '0' && c <= '9';
}
/// Letters of other scripts arrive as bytes above 127.
bool IsWordCharacter(char c) {
    return IsLetter(c) || IsDigit(c) || c == '_' || c == '-' || (c & 0x80) != 0;
}
bool AreAll(std::string_view text, bool (*test)(char)) {
    return std::all_of(text.begin(), text.end(), test);
}

bool IsWord(std::string_view text) {
    return !text.empty() && AreAll(text, IsWordCharacter);
}

bool IsLocalPart(std::string_view text) {
    const auto words = Split(text, '.');
    if (!std::all_of(words.begin(), words.end(), IsWord)) return false;
    return words.size() > 1 || text.size() > 1 || IsLetter(text[0]);
}

bool IsOctet(std::string_view text) {
    if (text.empty() || text.size() > 3 || !AreAll(text, IsDigit)) return false;
    return text.size() < 3 || text <= "255";
}

bool IsLabel(std::string_view text) {
    return text.size() >= 2 && IsLetter(text[0]) && IsWord(text);
}

bool IsHost(std::string_view text) {
    const auto parts = Split(text, '.');
    if (parts.size() == 4 && std::all_of(parts.begin(), parts.end(), IsOctet)) return true;
    const std::string_view last = parts.back();
    return parts.size() >= 2 && last.size() >= 2 && last.size() <= 4 && AreAll(last, IsLetter) &&
           std::all_of(parts.begin(), parts.end() - 1, IsLabel);
}

}  // namespace

bool IsEmailAddress(std::string_view text) {
    const size_t at = text.find('@');
    return text.size() <= longestAddress && at != std::string_view::npos && IsLocalPart(text.substr(0, at)) &&
           IsHost(text.substr(at + 1));
}

}  // namespace harvale
