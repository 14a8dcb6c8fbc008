#pragma once
/// What an element looks like, kept ready for the graphics device: `Painter` fills it once, and a `PaintFrame` shows it
/// every frame, wherever the element is by then. Clear and fill it again when the look changes or `IsStale` says so.

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/paint/Atlas.h"
#include "engine/paint/Picture.h"

namespace harvale {

/// Red, green, blue and alpha in one number, premultiplied.
using PackedColor = uint32_t;
PackedColor Pack(Color color);
/// The colour with less opacity: 256 leaves it as it is, 0 makes it invisible.
inline PackedColor Fade(PackedColor color, uint32_t by256) {
    const uint32_t even = ((color & 0x00FF00FF) * by256 >> 8) & 0x00FF00FF;
    const uint32_t odd = ((color >> 8 & 0x00FF00FF) * by256) & 0xFF00FF00;
    return even | odd;
}

/// One corner of a box, ring, shadow, line, arc or picture. The shader works out the smooth edge from `point` and the
/// sizes.
struct ShapeVertex {
    Vec4 position{0, 0, 0, 1};
    Vec2 point{0};  ///< from the shape's middle, along its own axes
    Vec2 uv{0};
    PackedColor color = 0;
    Vec2 half{0};        ///< half the shape's width and height
    float ring = 0;      ///< width of its edge when it is hollow; 0 fills it
    float softness = 0;  ///< how far a shadow fades, as the spread of its blur
    Vec4 corners{0};     ///< radii: upper left, upper right, lower right, lower left; for arcs see ARC
    Vec2 inside{0};      ///< distances to up to two cutting lines; what lies below 0 is cut away
    float flags = 0;     ///< sum of ShapeFlag
};

enum ShapeFlag : uint8_t {
    TEXTURED = 1,
    GREY = 2,
    ARC = 4,         ///< corners hold sine and cosine of half the angle, the radius and half the thickness
    EITHER_CUT = 8,  ///< shows what lies inside one of the two cutting lines instead of both
    SHINE = 16       ///< shows only the upper edge: what a copy of the shape, moved down by `ring`, leaves free
};

/// A letter, icon or plain rectangle: a place of the atlas in one colour.
struct Sprite {
    float left, bottom, right, top;
    uint16_t u0, v0, u1, v1;  ///< upper left and lower right corner in the atlas
    PackedColor color;
};

/// Sprites that stand on whole pixels together: a line of text, an icon.
struct SpriteGroup {
    uint32_t first, end;
    Vec2 anchor;  ///< the point that is put on a whole pixel
    Rect bounds;
};

struct ShapeGroup {
    uint32_t first, end;  ///< range of vertices, four to a shape
    std::shared_ptr<const Picture> picture;
};

class PaintList {
public:
    void Clear();
    /// True when the list must be painted anew: the atlas with its letters and icons was emptied, or the scale has
    /// changed.
    bool IsStale(const Atlas& atlas, float newPixelScale) const {
        return generation != atlas.Generation() || pixelScale != newPixelScale;
    }

private:
    friend class Painter;
    friend class PaintFrame;

    /// Shapes, and then the sprites on top of them. A shape that would cover a sprite begins the next step.
    struct Step {
        uint32_t firstShapeGroup, firstSpriteGroup;
        Rect shapeBounds;
    };

    std::vector<ShapeVertex> shapes;
    std::vector<ShapeGroup> shapeGroups;
    std::vector<Sprite> sprites;
    std::vector<SpriteGroup> spriteGroups;
    std::vector<Step> steps;
    float pixelScale = 1;
    uint32_t generation = 0;
};

}  // namespace harvale
