#include "engine/ui/Graphic.h"

#include "engine/ui/Recording.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(Graphic, Component, color_, grey, takesTaps, reach)
HARVALE_DEFINE_COMPONENT(Clip, Component, corner, isHole)

Graphic::Graphic() = default;
Graphic::~Graphic() = default;

Color Graphic::color() const {
    return color_ ? *color_ : DefaultColor();
}

void Graphic::SetColor(Color color) {
    if (color_ == color) return;
    color_ = color;
    Repaint();
}

void Graphic::SetSurfaceColor(Color color) {
    if (surfaceColor == color) return;
    surfaceColor = color;
    Repaint();
}

void Graphic::SetGrey(bool isGrey) {
    if (grey == isGrey) return;
    grey = isGrey;
    Repaint();
}

}  // namespace harvale
