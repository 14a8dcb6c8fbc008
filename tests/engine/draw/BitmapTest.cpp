#include "engine/draw/Bitmap.h"

#include <gtest/gtest.h>

namespace harvale {
namespace {

/// A grey square in a file form that needs two bytes for 128 pixels.
std::vector<uint8_t> SmallFileOf(int size) {
    const auto low = uint8_t(size), high = uint8_t(size >> 8);
    std::vector<uint8_t> file{0, 0, 11, 0, 0, 0, 0, 0, 0, 0, 0, 0, low, high, low, high, 8, 0};
    for (int pixels = size * size; pixels > 0; pixels -= 128)
        file.insert(file.end(), {uint8_t(127 + std::min(pixels, 128)), 80});
    return file;
}

TEST(BitmapTest, SmallFilesCannotFillTheMemory) {
    const std::optional<Bitmap> picture = Bitmap::Decode(SmallFileOf(200));
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->At(199, 199)[0], 80);
    EXPECT_FALSE(Bitmap::Decode(SmallFileOf(8000)));
}

}  // namespace
}  // namespace harvale
