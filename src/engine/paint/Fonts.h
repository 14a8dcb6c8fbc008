#pragma once
/// The game's fonts: turns words into placed letters and letters into pictures of the atlas.
///
/// A font file is opened when its first letter is needed. Letters that a font lacks come from Lato, then from Noto
/// Sans, then from a font of the system. Words are shaped once for all sizes and cached; letters are drawn at their
/// real size in pixels, up to 320.

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/json/Fields.h"
#include "engine/paint/Atlas.h"
#include "engine/text/TextMap.h"

namespace harvale {

/// Quicksand (always bold) for titles and buttons, LatoBlack for numbers, Lato for all else.
enum class Font : uint8_t { Quicksand, Lato, LatoBold, LatoBlack, NotoSans };
HARVALE_ENUM(Font, Quicksand, Lato, LatoBold, LatoBlack, NotoSans)
constexpr int fontCount = 5;

/// The next heavier face of the family, for `<b>`.
Font BolderThan(Font font);

/// One letter (or several joined ones) of a shaped word. Lengths are parts of the font size.
struct ShapedGlyph {
    uint16_t id;
    Font font;
    uint8_t character;  ///< index of its first character in the word
    float advance;
    float x, y;  ///< distance from the pen to where it is drawn
};

/// Where a letter's picture is and how many pixels it stands right of and above the pen.
struct GlyphImage {
    AtlasPlace place;
    int16_t left = 0, top = 0;
    float scale = 1;  ///< above 1 for letters so large that they are drawn from a smaller picture
};

/// Measures of a font as parts of the font size, all positive.
struct FontMetrics {
    float ascent = 1, descent = 0.25f, underlineDepth = 0.1f, strikeHeight = 0.3f, lineWidth = 0.07f;
};

class Fonts {
public:
    Fonts(Atlas& atlas, const std::string& folder);
    ~Fonts();

    /// The letters of a word of at most `LONGEST_WORD` characters, in the order of reading. Valid until the next call.
    const std::vector<ShapedGlyph>& Shape(Font font, std::string_view word);
    static constexpr size_t LONGEST_WORD = 200;

    /// The letter's picture, shifted to the right by `quarter` quarters of a pixel. Null when the letter is blank or
    /// the atlas is full.
    const GlyphImage* Image(Font font, uint16_t glyph, float pixelSize, int quarter);
    const FontMetrics& Metrics(Font font);

private:
    struct Face;
    struct SizedGlyphs;
    using Words = TextMap<std::vector<ShapedGlyph>>;

    Face& Open(Font font);
    bool MayHave(Font font, char32_t letter);
    void ShapePart(Font font, std::string_view part, int firstCharacter, int fallback, std::vector<ShapedGlyph>& into);
    SizedGlyphs& Sized(Font font, float pixelSize);
    GlyphImage Rasterise(Font font, uint16_t glyph, float pixelSize, int quarter);
    void ForgetImagesOfEmptiedAtlas();

    Atlas& atlas;
    struct Library;
    std::unique_ptr<Library> library;
    std::array<Words, fontCount> words;
    std::vector<std::unique_ptr<SizedGlyphs>> sized;
    SizedGlyphs* lastSized = nullptr;
    uint32_t atlasGeneration;
};

}  // namespace harvale
