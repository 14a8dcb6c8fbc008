#include "localserver/base/Picture.h"

#include <qrencode.h>

#include <array>
#include <cmath>
#include <cstdint>
#include <memory>
#include <vector>

namespace localserver {
namespace {

constexpr int kBadgeSize = 128;

struct Colour {
    uint8_t red, green, blue, alpha;
};

/// One byte a pixel: an index into the palette.
struct Pixels {
    int size = 0;
    std::vector<uint8_t> indices;
};

void Append32(std::string& out, uint32_t number) {
    for (int shift = 24; shift >= 0; shift -= 8) out += char(number >> shift);
}

uint32_t Crc(std::string_view bytes) {
    static const std::array<uint32_t, 256> table = [] {
        std::array<uint32_t, 256> values{};
        for (uint32_t i = 0; i < 256; ++i) {
            uint32_t value = i;
            for (int bit = 0; bit < 8; ++bit) value = value & 1 ? 0xEDB88320 ^ value >> 1 : value >> 1;
            values[i] = value;
        }
        return values;
    }();
    uint32_t crc = ~0U;
    for (const char byte : bytes) crc = table[(crc ^ uint8_t(byte)) & 0xFF] ^ crc >> 8;
    return ~crc;
}

void AppendChunk(std::string& out, const std::string& type, const std::string& content) {
    Append32(out, uint32_t(content.size()));
    out += type + content;
    Append32(out, Crc(type + content));
}

/// The plainest stream that PNG readers take: stored blocks, nothing compressed.
std::string Stored(const std::string& bytes) {
    constexpr size_t kLongestBlock = 65535;
    std::string out = "\x78\x01";
    uint32_t a = 1, b = 0;
    for (const char byte : bytes) {
        a = (a + uint8_t(byte)) % 65521;
        b = (b + a) % 65521;
    }
    for (size_t at = 0; at < bytes.size(); at += kLongestBlock) {
        const std::string block = bytes.substr(at, kLongestBlock);
        const auto length = uint16_t(block.size());
        out += char(at + kLongestBlock >= bytes.size());
        for (const uint16_t field : {length, uint16_t(~length)}) {
            out += char(field & 0xFF);
            out += char(field >> 8);
        }
        out += block;
    }
    Append32(out, b << 16 | a);
    return out;
}

std::string Png(const Pixels& pixels, const std::vector<Colour>& palette) {
    std::string header, colours, alphas, rows;
    Append32(header, uint32_t(pixels.size));
    Append32(header, uint32_t(pixels.size));
    header += std::string("\x08\x03\x00\x00\x00", 5);
    for (const Colour& colour : palette) {
        for (const uint8_t part : {colour.red, colour.green, colour.blue}) colours += char(part);
        alphas += char(colour.alpha);
    }
    for (int y = 0; y < pixels.size; ++y) {
        rows += '\0';
        rows.append(reinterpret_cast<const char*>(&pixels.indices[size_t(y) * size_t(pixels.size)]),
                    size_t(pixels.size));
    }
    std::string out = "\x89PNG\r\n\x1a\n";
    AppendChunk(out, "IHDR", header);
    AppendChunk(out, "PLTE", colours);
    AppendChunk(out, "tRNS", alphas);
    AppendChunk(out, "IDAT", Stored(rows));
    AppendChunk(out, "IEND", "");
    return out;
}

Colour ColourOf(std::string_view name) {
    static constexpr Colour kColours[] = {{0x62, 0xAD, 0x48, 255}, {0xF6, 0x8B, 0x33, 255}, {0x37, 0xA8, 0xC9, 255},
                                          {0xD4, 0x55, 0x3F, 255}, {0xF1, 0xC2, 0x4E, 255}, {0xB5, 0x52, 0x9B, 255},
                                          {0x2F, 0x8E, 0x8A, 255}, {0xC9, 0x8A, 0x4B, 255}};
    return kColours[Crc(name) % std::size(kColours)];
}

Colour Lighter(Colour colour) {
    const auto half = [](uint8_t part) { return uint8_t((part + 255) / 2); };
    return {half(colour.red), half(colour.green), half(colour.blue), 255};
}

}  // namespace

std::string BadgePicture(std::string_view name) {
    const Colour colour = ColourOf(name);
    const std::vector<Colour> palette{{0, 0, 0, 0}, colour, Lighter(colour)};
    constexpr double kCentre = (kBadgeSize - 1) / 2.0;
    Pixels pixels{kBadgeSize, {}};
    for (int y = 0; y < kBadgeSize; ++y) {
        for (int x = 0; x < kBadgeSize; ++x) {
            const double distance = std::hypot(x - kCentre, y - kCentre) / kCentre;
            pixels.indices.push_back(distance > 0.94 ? 0 : distance > 0.78 ? 1 : 2);
        }
    }
    return Png(pixels, palette);
}

std::string QrPicture(const std::string& text) {
    constexpr int kMargin = 4;
    constexpr int kPixelsPerDot = 6;
    const std::unique_ptr<QRcode, void (*)(QRcode*)> code(
        QRcode_encodeString(text.c_str(), 0, QR_ECLEVEL_M, QR_MODE_8, 1), QRcode_free);
    if (!code) return "";
    Pixels pixels{(code->width + 2 * kMargin) * kPixelsPerDot, {}};
    for (int y = 0; y < pixels.size; ++y) {
        for (int x = 0; x < pixels.size; ++x) {
            const int column = x / kPixelsPerDot - kMargin;
            const int row = y / kPixelsPerDot - kMargin;
            const bool isInside = column >= 0 && row >= 0 && column < code->width && row < code->width;
            pixels.indices.push_back(isInside && code->data[row * code->width + column] & 1);
        }
    }
    return Png(pixels, {{255, 255, 255, 255}, {0, 0, 0, 255}});
}

}  // namespace localserver
