#pragma once
/// Explains how to turn milk into HVX in the mining panel. On the practice farm the panel sends no requests.

#include "onboarding/GuidedStep.h"

namespace harvale {

class HVXConversionOnboarding : public SingletonMono<HVXConversionOnboarding, GuidedStep> {
    HARVALE_COMPONENT(HVXConversionOnboarding)
protected:
    void OnScreen(int screen) override;
    std::vector<PointedElements::Finder> PointsOf(const Screen& screen) const override;
};

}  // namespace harvale
