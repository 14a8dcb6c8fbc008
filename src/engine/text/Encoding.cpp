#include "engine/text/Encoding.h"

#include <array>
#include <cstdint>

namespace harvale {
namespace {

constexpr std::string_view hexDigits = "0123456789ABCDEF";
constexpr std::string_view base64Digits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

bool MayStand(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '-' || c == '_' ||
           c == '.' || c == '~';
}

int HexValue(char c) {
    if (c >= '0' && c <= '9') return c - '0';
    if (c >= 'a' && c <= 'f') return c - 'a' + 10;
    return c >= 'A' && c <= 'F' ? c - 'A' + 10 : -1;
}

constexpr std::array<int8_t, 256> base64Values = [] {
    std::array<int8_t, 256> values;
    values.fill(-1);
    for (size_t i = 0; i < base64Digits.size(); ++i) values[uint8_t(base64Digits[i])] = int8_t(i);
    return values;
}();

}  // namespace

std::string PercentEncode(std::string_view text) {
    std::string encoded;
    encoded.reserve(text.size());
    for (const char c : text) {
        if (MayStand(c)) {
            encoded += c;
            continue;
        }
        encoded += '%';
        encoded += hexDigits[uint8_t(c) >> 4];
        encoded += hexDigits[uint8_t(c) & 15];
    }
    return encoded;
}

std::string PercentDecode(std::string_view text) {
    std::string decoded;
    decoded.reserve(text.size());
    for (size_t i = 0; i < text.size(); ++i) {
        const bool isCode =
            text[i] == '%' && i + 2 < text.size() && HexValue(text[i + 1]) >= 0 && HexValue(text[i + 2]) >= 0;
        decoded += isCode ? char(HexValue(text[i + 1]) << 4 | HexValue(text[i + 2])) : text[i];
        if (isCode) i += 2;
    }
    return decoded;
}

std::string Base64Encode(std::string_view bytes) {
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (size_t i = 0; i < bytes.size(); i += 3) {
        uint32_t three = 0;
        for (size_t k = 0; k < 3; ++k) three = three << 8 | (i + k < bytes.size() ? uint8_t(bytes[i + k]) : 0);
        for (size_t k = 0; k < 4; ++k) text += i + k > bytes.size() ? '=' : base64Digits[three >> (18 - 6 * k) & 63];
    }
    return text;
}

std::optional<std::string> Base64Decode(std::string_view text) {
    std::string bytes;
    bytes.reserve(text.size() / 4 * 3);
    uint32_t bits = 0;
    int bitCount = 0;
    size_t digits = 0, padding = 0;
    for (const char c : text) {
        if (c == '\n' || c == '\r') continue;
        if (c == '=') {
            ++padding;
            continue;
        }
        const int value = base64Values[uint8_t(c)];
        if (value < 0 || padding > 0) return std::nullopt;
        ++digits;
        bits = bits << 6 | uint32_t(value);
        bitCount += 6;
        if (bitCount < 8) continue;
        bitCount -= 8;
        bytes += char(bits >> bitCount);
    }
    const bool isWhole = digits % 4 != 1 && (padding == 0 || (padding <= 2 && (digits + padding) % 4 == 0));
    return isWhole ? std::optional(std::move(bytes)) : std::nullopt;
}

}  // namespace harvale
