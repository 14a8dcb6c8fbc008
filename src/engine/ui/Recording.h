#pragma once
/// The recorded drawing of an element, and the values that it depends on.

#include "engine/paint/PaintList.h"
#include "engine/ui/Graphic.h"

namespace harvale {

struct Graphic::Recording {
    PaintList list;
    Vec2 size{-1};
    size_t hash = 0;
    float pixelScale = 0;  ///< pixels per unit that the list was painted for
    float seenScale = 0;   ///< pixels per unit in the last frame
    Vec2 seenPlace{0};
};

}  // namespace harvale
