#include "core/effects/GradientCombos.h"

#include "engine/base/Random.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(GradientCombos, Component, colorCombos)

std::vector<Color> GradientCombos::GetRandomColorCombo() const {
    if (colorCombos.empty()) return {};
    return colorCombos[size_t(Random::Shared().Range(0, int(colorCombos.size())))].colorCombo;
}

}  // namespace harvale
