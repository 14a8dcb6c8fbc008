#pragma once
/// What an element last looked like, ready to be shown again, and all that this depended on.

#include "engine/paint/PaintList.h"
#include "engine/ui/Graphic.h"

namespace harvale {

struct Graphic::Recording {
    PaintList list;
    Vec2 size{-1};
    size_t mark = 0;
    float pixelScale = 0;  ///< that the list was painted for
    float seenScale = 0;   ///< of the last frame
    Vec2 seenPlace{0};
};

}  // namespace harvale
