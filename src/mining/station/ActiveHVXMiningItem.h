#pragma once
/// A running HVX mining in the station's list.

#include "engine/ui/Button.h"
#include "mining/RunningMining.h"

namespace harvale {

class ActiveHVXMiningItem : public Component {
    HARVALE_COMPONENT(ActiveHVXMiningItem)
public:
    void SetupUI(const RunningMining& running);

protected:
    void OnCreate() override;
    void OnSecond() override { ShowTime(); }

private:
    /// Shows the time left, and at the end the button to collect.
    void ShowTime();
    Task<> CollectHVXAmount();

    Needed<Text> assetNameText, assetCountText, timeLeftText, hvxAmountText, statusText;
    Needed<Image> assetImage, miningProgress;
    Needed<Button> collectButton;

    RunningMining mining;
};

}  // namespace harvale
