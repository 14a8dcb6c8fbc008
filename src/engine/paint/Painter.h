#pragma once
/// Draws boxes, pictures, icons and text into a `PaintList`.
///
///     Painter painter(kit, list, pixelScale);
///     painter.Box({0, 0, 260, 96}, kit.look.Box("button.marigold"));
///     painter.Text(label);
///
/// Coordinates are units of the canvas, x to the right and y upwards from the element's lower left corner. What is
/// drawn later lies on top. `pixelScale` is how many pixels of the screen one unit takes; letters and icons are drawn
/// for it.

#include "engine/paint/BoxStyle.h"
#include "engine/paint/PaintKit.h"
#include "engine/paint/PaintList.h"
#include "engine/paint/TextLayout.h"

namespace harvale {

struct PictureLook {
    Color tint{1, 1, 1, 1};
    Vec4 corners{0};  ///< radii: upper left, upper right, lower right, lower left
    bool isGrey = false;
};

class Painter {
public:
    /// Clears the list.
    Painter(PaintKit& kit, PaintList& into, float pixelScale);

    void Box(const Rect& rect, const BoxStyle& style);
    void Fill(const Rect& rect, Color color, Vec4 corners = Vec4(0)) { Gradient(rect, color, color, corners); }
    /// Fills a box with two colours, from top to bottom or from left to right.
    void Gradient(const Rect& rect, Color first, Color last, Vec4 corners = Vec4(0), bool isHorizontal = false);
    /// A hollow box; the ring lies inside the rectangle.
    void Ring(const Rect& rect, float width, Color color, Vec4 corners = Vec4(0));
    void DashedRing(const Rect& rect, float width, Color color, float corner, float dash);
    void Shadow(const Rect& rect, const BoxShadow& shadow, Vec4 corners = Vec4(0));

    void Disc(Vec2 center, float radius, Color color);
    /// Draws a line with round ends.
    void Line(Vec2 from, Vec2 to, float width, Color color);
    /// Degrees run clockwise from the top. `radius` reaches to the middle of the line.
    void Arc(Vec2 center, float radius, float width, float fromDegrees, float toDegrees, Color color);

    /// Draws a picture stretched to the rectangle; edges given by its `borders` keep their width. False when the
    /// picture isn't complete yet, as only a few are drawn in each frame: paint again in the next one.
    bool Picture(const std::shared_ptr<const harvale::Picture>& picture, const Rect& rect,
                 const PictureLook& look = {});
    /// Draws an icon as large as fits into the rectangle. Tinted icons take the colour, coloured ones only its alpha.
    /// Unknown names draw nothing.
    void Icon(std::string_view name, const Rect& rect, Color tint, bool isGrey = false);
    /// Draws the first `shownCharacters` of a text; all of them when the number is below 0.
    void Text(const TextLayout& text, Vec2 corner = Vec2(0), int shownCharacters = -1);

    // For bars and rings that fill up: until `FillAll`, everything is cut off outside the filled part. Text is never
    // cut, icons only by `FillUpTo`.
    void FillUpTo(const Rect& rect, float amount, bool isVertical);
    /// The filled part is a sector around the point, clockwise from one direction to the other.
    void FillSector(Vec2 center, float fromDegrees, float toDegrees);
    void FillAll() { cut = {}; }

private:
    struct ShapeLook {
        Color first, last;
        bool isHorizontal = false;
        Vec4 corners{0};
        float ring = 0, softness = 0;
        uint8_t flags = 0;
        Vec2 axis{1, 0};        ///< direction of the shape's own x axis
        Rect part{0, 0, 1, 1};  ///< shown part of the texture
        bool hasHardEdges = false;
    };
    struct Cut {
        Vec2 at{0}, firstInside{0}, secondInside{0};  ///< directions from the cutting lines through `at` to what stays
        float firstRoom = 1e6f, secondRoom = 1e6f;
        bool isEither = false;
        bool isEmpty = false;
    };

    void Shape(Vec2 center, Vec2 half, const ShapeLook& look,
               const std::shared_ptr<const harvale::Picture>& picture = {});
    void UsePicture(const std::shared_ptr<const harvale::Picture>& picture);
    void BeginStepAbove(const Rect& bounds);
    Vec2 InsideCut(Vec2 point) const;
    void CutSprite(Sprite& sprite) const;

    void Rings(const Rect& around, const std::vector<BoxRing>& rings, Vec4 corners);
    void Face(const Rect& face, const BoxStyle& style, Vec4 corners);
    void SlicedPicture(const std::shared_ptr<const harvale::Picture>& picture, const Rect& rect, ShapeLook look);

    void BeginSprites(Vec2 anchor, const Rect& bounds);
    void TextLine(const TextLayout& text, const TextLayout::Line& line, Vec2 anchor, int shownCharacters);
    void Letter(const TextLayout::Glyph& glyph, const TextRun& run, Vec2 anchor);
    void TextLines(const TextLayout& text, const TextLayout::Line& line, Vec2 anchor, int shownCharacters);
    void Bar(Vec2 anchor, float left, float right, float height, float thickness, Color color);

    PaintKit& kit;
    PaintList& list;
    const float pixelScale;
    Cut cut;
};

/// Radii that fit into the box: neighbours never overlap.
Vec4 FittingCorners(Vec4 corners, Vec2 size);

}  // namespace harvale
