/*
 * Holds the image behind interface elements and puts off making its texture until it is needed. A
 * source starts out with a texture, a bitmap or a drawing function, and Prepare turns either of
 * the latter two into a texture, then drops what it was made from. Cells cut from a sheet use the
 * sheet's source, so preparing one of them readies the others too. LimitSize stands apart and
 * shrinks plain bitmaps by averaging blocks of pixels.
 */
#include "engine/paint/Picture.h"

#include <algorithm>

namespace harvale {
namespace {

constexpr int quarteredFrom = 1601;

/// The mean of `count` x `count` pixels; transparent pixels don't count for the colour.
void WriteMean(const Bitmap& from, int x, int y, int count, uint8_t* to) {
    uint32_t sums[4] = {0, 0, 0, 0};
    for (int dy = 0; dy < count; ++dy) {
        for (int dx = 0; dx < count; ++dx) {
            // Clamping matters when a side is shorter than the block: a bitmap 1 pixel high halved
            // in width reads its single row twice.
            const uint8_t* pixel = from.At(std::min(x + dx, from.width - 1), std::min(y + dy, from.height - 1));
            for (int part = 0; part < 3; ++part) sums[part] += uint32_t(pixel[part]) * pixel[3];
            sums[3] += pixel[3];
        }
    }
    // Adding half the divisor rounds to nearest. Two pixels of value 200 and alpha 255 beside two
    // transparent ones give colour 200 and alpha 510 / 4 = 127, so see-through pixels don't darken
    // the edges.
    for (int part = 0; part < 3; ++part) to[part] = sums[3] ? uint8_t((sums[part] + sums[3] / 2) / sums[3]) : 0;
    to[3] = uint8_t(sums[3] / uint32_t(count * count));
}

}  // namespace

Picture::Picture(std::shared_ptr<const Texture> texture, Rect part)
    : source(std::make_shared<Source>(Source{Vec2(texture->Width(), texture->Height()), texture, {}, {}, {}, {}})),
      part_(part) {}

std::shared_ptr<const Picture> Picture::FromBitmap(Bitmap bitmap, TextureOptions options, std::string address) {
    // The size is read before the bitmap is moved away.
    const Vec2 size(bitmap.width, bitmap.height);
    return std::shared_ptr<const Picture>(new Picture(
        std::make_shared<Source>(Source{size, nullptr, std::move(bitmap), options, {}, std::move(address)})));
}

std::shared_ptr<const Picture> Picture::DrawnWhenShown(Vec2 size, std::function<std::shared_ptr<const Texture>()> draw,
                                                       std::string address) {
    return std::shared_ptr<const Picture>(
        new Picture(std::make_shared<Source>(Source{size, nullptr, {}, {}, std::move(draw), std::move(address)})));
}

// Blocks until the texture exists, calling an unfinished `draw` again and again. Call Prepare
// instead to spread the work over several frames.
const Texture& Picture::texture() const {
    while (!source->texture) Prepare();
    return *source->texture;
}

bool Picture::Prepare() const {
    if (source->texture) return true;
    if (source->draw) {
        source->texture = source->draw();
        // Dropping the function is what makes IsDrawn true; while `draw` returns null it stays for
        // the next call.
        if (source->texture) source->draw = {};
    } else {
        source->texture = std::make_shared<Texture>(source->bitmap, source->options);
        source->bitmap = {};
    }
    return bool(source->texture);
}

bool Picture::IsSlowToDraw() const {
    constexpr size_t largeBitmap = 1 << 20;
    return !IsDrawn() || (!source->texture && source->bitmap.pixels.size() > largeBitmap);
}

std::optional<Bitmap> Picture::Pixels() const {
    if (!IsDrawn()) return std::nullopt;
    return source->texture ? source->texture->Read() : source->bitmap;
}

std::shared_ptr<const Picture> Picture::Cell(int columns, int rows, int index) const {
    const float width = part_.width / float(columns), height = part_.height / float(rows);
    const int column = index % columns, row = index / columns;
    // Cells count downwards but y runs upwards, hence the subtraction. In a whole texture with 4
    // columns and 2 rows, index 5 is column 1, row 1, and its corner lies at (0.25, 0).
    const Rect cell{part_.x + width * float(column), part_.y + part_.height - height * float(row + 1), width, height};
    return std::shared_ptr<const Picture>(new Picture(source, cell));
}

Bitmap LimitSize(Bitmap bitmap, int largest) {
    const int side = std::max(bitmap.width, bitmap.height);
    if (largest <= 0 || side <= largest) return bitmap;
    const int step = side >= quarteredFrom ? 4 : 2;
    // At least one pixel remains per side: 3000 x 3 quartered becomes 750 x 1. Pixels left over at
    // the right or the last rows are dropped.
    Bitmap small(std::max(1, bitmap.width / step), std::max(1, bitmap.height / step));
    for (int y = 0; y < small.height; ++y) {
        for (int x = 0; x < small.width; ++x) WriteMean(bitmap, x * step, y * step, step, small.At(x, y));
    }
    return small;
}

}  // namespace harvale
