#pragma once
/// An image that is drawn only outside of the `Clip` that contains it: the shade around the goal of a tutorial step.
/// Taps pass through the gap. The clip then cuts the same hole into everything else that it contains.

#include "engine/ui/Graphic.h"

namespace harvale {

class MaskInvert : public Image {
    HARVALE_COMPONENT(MaskInvert)
protected:
    void OnEnable() override;
};

}  // namespace harvale
