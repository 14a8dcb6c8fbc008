#pragma once
/// Explains that something on the farm uses up power or grease, the first time that the player comes across it. The
/// hint counts as seen once it has opened:
///
///     AssetConsumptionOnboarding::instance()->IsPowerConsumptionOnboarding(AssetType::Mill);

#include "hud/tours/Hint.h"
#include "session/AssetType.h"

namespace harvale {

class AssetConsumptionOnboarding : public SingletonMono<AssetConsumptionOnboarding, Hint> {
    HARVALE_COMPONENT(AssetConsumptionOnboarding)
public:
    // Each opens the hint if it is due. Mills and wells have one for power, panels and turbines one for grease.
    void IsPowerConsumptionOnboarding(AssetType type);
    void IsGreaseConsumptionOnboarding(AssetType type);

protected:
    MoveBy& Tooltip() const override { return *onboardTooltip; }

private:
    void OpenWith(const char* flag, const char* text);

    Needed<MoveBy> onboardTooltip;
    Needed<Text> dialogueText;
};

}  // namespace harvale
