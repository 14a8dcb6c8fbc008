#include "engine/paint/Atlas.h"

#include <algorithm>

namespace harvale {
namespace {

constexpr int sizeStep = 256;  // rows by which the atlas grows
/// Free pixels between pictures: smooth scaling blends with the neighbours.
constexpr int gapWidth = 1;

}  // namespace

Atlas::Atlas(int maxHeight) : maxHeight(maxHeight) {
    pixels.reserve(size_t(WIDTH) * maxHeight);  // avoids copies as the atlas grows; untouched memory costs nothing
    Empty();
}

void Atlas::Empty() {
    ++generation;
    isFull = false;
    height = std::min(sizeStep, maxHeight);
    pixels.assign(size_t(WIDTH) * height, 0);
    shelves.clear();
    usedHeight = 4 + gapWidth;
    for (int y = 0; y < 4; ++y) std::fill_n(&pixels[size_t(y) * WIDTH], 4, 0xFFFFFFFFu);
    changed = {0, height};
}

void Atlas::EmptyWhenFull() {
    if (isFull) Empty();
}

Atlas::Shelf* Atlas::BestShelf(int width, int wantedHeight) {
    Shelf* best = nullptr;
    for (Shelf& shelf : shelves) {
        const bool fits = shelf.height >= wantedHeight && shelf.x + width <= WIDTH;
        const bool wastesLittle = shelf.height <= wantedHeight + wantedHeight / 4 + 2;
        if (fits && wastesLittle && (!best || shelf.height < best->height)) best = &shelf;
    }
    return best;
}

Atlas::Shelf* Atlas::NewShelf(int wantedHeight) {
    if (usedHeight + wantedHeight > height && !GrowTo(usedHeight + wantedHeight)) return nullptr;
    shelves.push_back({usedHeight, wantedHeight, 0});
    usedHeight += wantedHeight;
    return &shelves.back();
}

bool Atlas::GrowTo(int wantedHeight) {
    if (wantedHeight > maxHeight) return false;
    while (height < wantedHeight) height = std::min(height + sizeStep, maxHeight);
    pixels.resize(size_t(WIDTH) * height, 0);
    return true;
}

std::optional<AtlasPlace> Atlas::FindRoom(int width, int wantedHeight) {
    if (width + gapWidth > WIDTH) return std::nullopt;
    Shelf* shelf = BestShelf(width + gapWidth, wantedHeight + gapWidth);
    if (!shelf) shelf = NewShelf(wantedHeight + gapWidth);
    if (!shelf) {
        isFull = true;
        return std::nullopt;
    }
    const AtlasPlace place{uint16_t(shelf->x), uint16_t(shelf->y), uint16_t(width), uint16_t(wantedHeight)};
    shelf->x += width + gapWidth;
    const Rows own{place.y - gapWidth, place.y + wantedHeight + gapWidth};
    if (changed.first == changed.end) changed = own;
    changed = {std::min(changed.first, own.first), std::max(changed.end, own.end)};
    return place;
}

std::optional<AtlasPlace> Atlas::Add(int width, int pictureHeight, std::span<const uint32_t> picture) {
    const auto place = FindRoom(width, pictureHeight);
    if (!place) return std::nullopt;
    for (int y = 0; y < pictureHeight; ++y) {
        std::copy_n(&picture[size_t(y) * width], width, &pixels[size_t(place->y + y) * WIDTH + place->x]);
    }
    return place;
}

std::optional<AtlasPlace> Atlas::AddMask(int width, int maskHeight, int pitch, const uint8_t* mask) {
    const auto place = FindRoom(width, maskHeight);
    if (!place) return std::nullopt;
    for (int y = 0; y < maskHeight; ++y) {
        uint32_t* to = &pixels[size_t(place->y + y) * WIDTH + place->x];
        for (int x = 0; x < width; ++x) to[x] = mask[y * pitch + x] * 0x01010101u;
    }
    return place;
}

Atlas::Rows Atlas::TakeChangedRows() {
    const Rows rows = changed;
    changed = {};
    return rows;
}

}  // namespace harvale
