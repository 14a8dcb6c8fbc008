#pragma once
/// A running asset mining in the station's list: how far it is, and what its present stage needs.

#include "engine/ui/Button.h"
#include "mining/RunningMining.h"

namespace harvale {

class ActiveMiningUiItem : public Component {
    HARVALE_COMPONENT(ActiveMiningUiItem)
public:
    void SetupUI(const RunningMining& running);

protected:
    void OnCreate() override;
    void OnSecond() override { RunCustomUpdate(); }

private:
    void ShowStatus();
    /// Updates progress bar and time left.
    void RunCustomUpdate();

    Needed<Image> assetIcon;
    Needed<Text> assetName, miniGameCompletedTxt, miningStatusTxt, processingTimeTxt;
    Needed<Image> miningProgression;
    Needed<Button> startBtn, sharingButton, cancelButton;

    RunningMining mining;
};

}  // namespace harvale
