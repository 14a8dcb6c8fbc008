#pragma once
/// Tells that something uses up power or grease, when the player first meets it on his farm. It counts as soon as it
/// has opened:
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
