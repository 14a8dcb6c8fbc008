#pragma once
/// An image that shows only outside of the `Clip` above it: the shade around the goal of a tutorial step. Taps reach
/// what lies in the gap. Whatever else is below that clip is turned inside out as well.

#include "engine/ui/Graphic.h"

namespace harvale {

class MaskInvert : public Image {
    HARVALE_COMPONENT(MaskInvert)
protected:
    void OnEnable() override;
};

}  // namespace harvale
