#pragma once
/// A picture that interface elements show: a texture or a part of one. Many elements can share it.

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/draw/Texture.h"

namespace harvale {

class Picture {
public:
    Picture(std::shared_ptr<const Texture> texture, Rect part = {0, 0, 1, 1});
    /// Copies the bitmap to the graphics device only when the picture is first drawn: without a window there may be no
    /// device.
    static std::shared_ptr<const Picture> FromBitmap(Bitmap bitmap, TextureOptions options = {.hasMipmaps = true},
                                                     std::string address = "");
    /// For pictures that take a while to draw, such as a model's: drawn when first shown, and only a few in one frame.
    /// `draw` returns null until the picture is complete.
    static std::shared_ptr<const Picture> DrawnWhenShown(Vec2 size,
                                                         std::function<std::shared_ptr<const Texture>()> draw,
                                                         std::string address = "");
    /// Where the picture was loaded from, or its name, such as "model:cow"; "" for neither.
    const std::string& Address() const { return source->address; }
    /// False while it has yet to be drawn.
    bool IsDrawn() const { return !source->draw; }
    /// True when drawing it now would take a while: the picture has yet to be made, or is a large bitmap that the
    /// graphics device doesn't have yet.
    bool IsSlowToDraw() const;
    /// Makes a part of the picture, or copies its bitmap to the graphics device. False while there is more to do.
    bool Prepare() const;
    /// The n-th cell of a sheet, counted from its upper left corner.
    std::shared_ptr<const Picture> Cell(int columns, int rows, int index) const;

    const Texture& texture() const;
    /// Which part of the texture it shows, from (0, 0) at the lower left to (1, 1).
    const Rect& part() const { return part_; }
    /// A copy of the whole texture's pixels, to store or to share it. None while it has yet to be drawn.
    std::optional<Bitmap> Pixels() const;
    /// Size in pixels.
    Vec2 Size() const { return Vec2(part_.width, part_.height) * source->size; }

    /// Widths of the left, lower, right and upper edge in pixels that keep their size when the picture is stretched.
    Vec4 borders{0};

private:
    /// What all parts of one picture share: first a bitmap or a function that draws the picture, later only the texture
    /// made from it.
    struct Source {
        Vec2 size;
        std::shared_ptr<const Texture> texture;
        Bitmap bitmap;
        TextureOptions options;
        std::function<std::shared_ptr<const Texture>()> draw;
        std::string address;
    };
    explicit Picture(std::shared_ptr<Source> source, Rect part = {0, 0, 1, 1})
        : source(std::move(source)), part_(part) {}

    std::shared_ptr<Source> source;
    Rect part_;
};

/// Makes a loaded picture smaller by the game's rule: halved when its larger side exceeds `largest`, and quartered when
/// that side is 1601 pixels or more. 0 sets no limit.
Bitmap LimitSize(Bitmap bitmap, int largest);

}  // namespace harvale
