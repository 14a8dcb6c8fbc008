#pragma once
/// A picture that interface elements show: a texture or a part of one. Many elements can share it.

#include <memory>

#include "engine/draw/Texture.h"

namespace harvale {

class Picture {
public:
    Picture(std::shared_ptr<const Texture> texture, Rect part = {0, 0, 1, 1})
        : texture_(std::move(texture)), part_(part) {}
    /// Copies a bitmap to the graphics device.
    static std::shared_ptr<const Picture> FromBitmap(const Bitmap& bitmap,
                                                     TextureOptions options = {.hasMipmaps = true}) {
        return std::make_shared<Picture>(std::make_shared<Texture>(bitmap, options));
    }
    /// The n-th cell of a sheet, counted from its upper left corner.
    std::shared_ptr<const Picture> Cell(int columns, int rows, int index) const;

    const Texture& texture() const { return *texture_; }
    /// Which part of the texture it shows, from (0, 0) at the lower left to (1, 1).
    const Rect& part() const { return part_; }
    /// Size in pixels.
    Vec2 Size() const { return {part_.width * float(texture_->Width()), part_.height * float(texture_->Height())}; }

    /// Widths of the left, lower, right and upper edge in pixels that keep their size when the picture is stretched.
    Vec4 borders{0};

private:
    std::shared_ptr<const Texture> texture_;
    Rect part_;
};

/// Makes a loaded picture smaller by the game's rule: halved when its larger side exceeds `largest`, and quartered when
/// that side is 1601 pixels or more. 0 sets no limit.
Bitmap LimitSize(Bitmap bitmap, int largest);

}  // namespace harvale
