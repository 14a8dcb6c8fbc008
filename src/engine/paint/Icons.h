#pragma once
/// The vector icons of `assets/icons/icons.txt`, drawn smoothly at whatever size is asked for.
///
/// An icon is a list of shapes on a grid of 64, y downwards, drawn from left to right:
///
///     r x y width height corner    rectangle       c x y radius               disc
///     p x,y x,y x,y                polygon         l width x,y x,y            line
///     a width x y radius from to   arc in degrees, 0 is up, clockwise
///
/// Each shape ends in a colour of the palette, `tint` (a colour that is given when the icon is drawn) or `hole` (cuts
/// the shape out of those before it).

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "engine/paint/Atlas.h"
#include "engine/text/TextMap.h"

namespace harvale {

struct IconShape {
    char kind = 'r';
    std::vector<float> numbers;  ///< as in the file, without the colour
    Color color;
    bool isHole = false;
};

struct Icon {
    std::vector<IconShape> shapes;
    bool isTinted = false;  ///< drawn in one colour, which the caller chooses
};

class Icons {
public:
    explicit Icons(Atlas& atlas) : atlas(atlas) {}

    /// Adds the icons of a text, one a line. False when a line could not be read; the log then names it.
    bool Read(std::string_view text);
    /// Adds the icons of a file. False when the file or one of its lines could not be read.
    bool Load(const std::string& path);

    /// Null when there is no icon of that name.
    const Icon* Find(std::string_view name) const;
    std::vector<std::string_view> Names() const;

    /// The icon in `size` x `size` pixels, grey on demand. None when there is no such icon or the atlas is full.
    const AtlasPlace* Image(std::string_view name, int size, bool isGrey);

private:
    struct Drawn {
        int size;
        bool isGrey;
        AtlasPlace place;
    };
    struct Entry {
        Icon icon;
        std::vector<Drawn> drawn;
    };

    Atlas& atlas;
    TextMap<Entry> icons;
    uint32_t generation = 0;
};

/// Draws an icon into premultiplied RGBA pixels, top row first.
std::vector<uint32_t> DrawIcon(const Icon& icon, int size, bool isGrey);

}  // namespace harvale
