#pragma once
/// Pairs of colours that go well together, for the backgrounds of cards. The scene file lists the pairs.

#include "engine/draw/Palette.h"
#include "engine/scene/Singletons.h"

namespace harvale {

struct ColorList {
    std::vector<Color> colorCombo;  ///< bottom and top
    HARVALE_RECORD(ColorList, colorCombo)
};

class GradientCombos : public SingletonDestroy<GradientCombos> {
    HARVALE_COMPONENT(GradientCombos)
public:
    /// Empty if the scene lists no pair.
    std::vector<Color> GetRandomColorCombo() const;

private:
    std::vector<ColorList> colorCombos;
};

}  // namespace harvale
