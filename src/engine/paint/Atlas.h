#pragma once
/// One growing picture that holds every letter and icon at the size in pixels in which it is drawn.
///
/// It lives in plain memory; `PaintRenderer` copies new parts to the graphics device. Places stay valid while the atlas
/// grows. A full atlas is emptied between two frames: `Generation` then changes, and code that has kept places asks for
/// them again.

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

namespace harvale {

/// A rectangle of the atlas in pixels; its first row is the picture's top row.
struct AtlasPlace {
    uint16_t x = 0, y = 0, width = 0, height = 0;
};

class Atlas {
public:
    static constexpr int WIDTH = 2048;
    static constexpr int MAX_HEIGHT = 4096;
    /// A white area, for things that have a colour but no picture, such as underlines.
    static constexpr AtlasPlace WHITE{1, 1, 2, 2};

    explicit Atlas(int maxHeight = MAX_HEIGHT);

    /// Copies a picture of premultiplied RGBA pixels, top row first. None when there is no room until the next frame.
    std::optional<AtlasPlace> Add(int width, int height, std::span<const uint32_t> pixels);
    /// Copies a mask of one byte a pixel, which can be drawn in any colour. None when there is no room until the next
    /// frame.
    std::optional<AtlasPlace> AddMask(int width, int height, int pitch, const uint8_t* mask);

    /// Call it between frames: empties an atlas that has become full.
    void EmptyWhenFull();
    /// Changes when the atlas is emptied; never 0.
    uint32_t Generation() const { return generation; }

    int Height() const { return height; }
    std::span<const uint32_t> Pixels() const { return pixels; }
    /// Rows that changed since the last call of `TakeChangedRows`.
    struct Rows {
        int first = 0, end = 0;
    };
    Rows TakeChangedRows();

private:
    struct Shelf {
        int y, height, x;
    };

    void Empty();
    std::optional<AtlasPlace> FindRoom(int width, int height);
    Shelf* BestShelf(int width, int height);
    Shelf* NewShelf(int height);
    bool GrowTo(int wantedHeight);

    const int maxHeight;
    int height = 0;
    int usedHeight = 0;
    bool isFull = false;
    uint32_t generation = 0;
    std::vector<uint32_t> pixels;
    std::vector<Shelf> shelves;
    Rows changed;
};

}  // namespace harvale
