#include "core/effects/GradientCombos.h"

#include "engine/base/Random.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(GradientCombos, Component, colorCombos)

std::vector<Color> GradientCombos::GetRandomColorCombo() const {
    if (colorCombos.empty()) return {};
    return colorCombos[Random::Shared().IndexOf(colorCombos)].colorCombo;
}

}  // namespace harvale
