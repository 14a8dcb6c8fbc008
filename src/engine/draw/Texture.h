#pragma once
/// A picture in the memory of the graphics device. Its colours are premultiplied by their alpha, and (0, 0) is its
/// lower left corner, for loaded pictures as for drawn ones.

#include <span>

#include "engine/draw/Bitmap.h"
#include "engine/draw/GlName.h"

namespace harvale {

/// Alpha: one byte a pixel, read as red. Depth: two bytes. FineDepth: as exact as that of the screen.
enum class TextureFormat : uint8_t { Rgba, Alpha, Depth, FineDepth };

struct TextureOptions {
    TextureFormat format = TextureFormat::Rgba;
    bool isSmooth = true;     ///< blends between pixels
    bool isRepeated = false;  ///< repeats the picture beyond its edges; otherwise its border pixels continue there
    bool hasMipmaps = false;  ///< for pictures that are drawn much smaller than they are
};

class Texture {
public:
    Texture() = default;
    Texture(int width, int height, TextureOptions options = {});
    explicit Texture(const Bitmap& bitmap, TextureOptions options = {});

    int Width() const { return width; }
    int Height() const { return height; }
    bool IsValid() const { return name != 0; }
    GLuint Name() const { return name; }

    /// Replaces all pixels; the sizes must agree.
    void Write(const Bitmap& bitmap);
    /// Replaces a rectangle with raw bytes of the texture's own format, rows from the bottom up.
    void Write(int x, int y, int partWidth, int partHeight, std::span<const uint8_t> bytes);
    void Bind(int unit = 0) const;
    /// A copy of the pixels, for colour textures. The device first has to finish what it draws.
    Bitmap Read() const;

private:
    void WriteLevel(int level, int x, int y, int partWidth, int partHeight, std::span<const uint8_t> bytes);

    int width = 0, height = 0;
    TextureOptions options;
    GlName<DeleteGlTexture> name;
};

}  // namespace harvale
