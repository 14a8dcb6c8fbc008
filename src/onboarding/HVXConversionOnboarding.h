#pragma once
/// Milk becomes HVX in the mining panel, which lists what the practice farm has and sends nothing from there.

#include "onboarding/GuidedStep.h"

namespace harvale {

class HVXConversionOnboarding : public SingletonMono<HVXConversionOnboarding, GuidedStep> {
    HARVALE_COMPONENT(HVXConversionOnboarding)
protected:
    void OnScreen(int screen) override;
    std::vector<PointedElements::Finder> PointsOf(const Screen& screen) const override;
};

}  // namespace harvale
