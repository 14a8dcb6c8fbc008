#pragma once
/// A picture in memory: four bytes a pixel (red, green, blue, straight alpha), rows from the bottom up.

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/base/Math.h"

namespace harvale {

struct Bitmap {
    int width = 0, height = 0;
    std::vector<uint8_t> pixels;

    Bitmap() = default;
    /// A transparent black picture.
    Bitmap(int width, int height) : width(width), height(height), pixels(size_t(width) * height * 4) {}

    uint8_t* At(int x, int y) { return &pixels[(size_t(y) * width + x) * 4]; }
    const uint8_t* At(int x, int y) const { return &pixels[(size_t(y) * width + x) * 4]; }
    Color ColorAt(int x, int y) const;

    /// Decodes a PNG or JPEG file. None when the bytes can't be read as either, or hold over 40 million pixels.
    static std::optional<Bitmap> Decode(std::span<const uint8_t> bytes);
    static std::optional<Bitmap> Load(const std::string& path);
    std::vector<uint8_t> EncodePng() const;
    /// False when the file cannot be written.
    bool SavePng(const std::string& path) const;
};

}  // namespace harvale
