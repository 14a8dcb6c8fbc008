#pragma once
/// A running HVX mining in the station's list.

#include "engine/text/DateTime.h"
#include "engine/ui/Controls.h"
#include "server/records/Mining.h"

namespace harvale {

class ActiveHVXMiningItem : public Component {
    HARVALE_COMPONENT(ActiveHVXMiningItem)
public:
    void SetupUI(const ActiveHVXMiningData& data);
    /// The countdown, and at its end the way to collect.
    void ShowTime();

protected:
    void OnCreate() override;

private:
    Task<> CollectHVXAmount();

    Needed<Text> assetNameText, assetCountText, timeLeftText, hvxAmountText, statusText;
    Needed<Image> assetImage, miningProgress;
    Needed<Button> collectButton;

    ActiveHVXMiningData mining;
    std::optional<DateTime> startTime, endTime;  // none when they can't be read
};

}  // namespace harvale
