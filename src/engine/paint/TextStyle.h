#pragma once
/// How a text looks: font, size, colour, alignment, lines.

#include "engine/paint/Fonts.h"

namespace harvale {

enum class TextAlign : uint8_t {
    UpperLeft,
    UpperCenter,
    UpperRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    LowerLeft,
    LowerCenter,
    LowerRight
};
HARVALE_ENUM(TextAlign, UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft,
             LowerCenter, LowerRight)

struct TextStyle {
    Font font = Font::Lato;
    float size = 30;  ///< in canvas units
    Color color;
    Color linkColor{0, 0, 0, 0};  ///< for links; transparent means the text's own colour
    TextAlign align = TextAlign::UpperLeft;
    float lineHeight = 1.3f;  ///< height of a line as a part of the font size
    bool isWrapped = true;
    int maxLines = 0;     ///< what does not fit into so many lines ends in "…"; 0 means no limit
    bool isRich = false;  ///< reads tags such as <b>; see RichText

    bool operator==(const TextStyle&) const = default;
};

}  // namespace harvale
