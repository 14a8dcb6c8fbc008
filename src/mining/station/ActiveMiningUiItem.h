#pragma once
/// A running asset mining in the station's list: how far it is, and what its present stage needs.

#include "engine/text/DateTime.h"
#include "engine/ui/Controls.h"
#include "server/records/Mining.h"

namespace harvale {

class ActiveMiningUiItem : public Component {
    HARVALE_COMPONENT(ActiveMiningUiItem)
public:
    void SetupUI(const ActiveMiningData& data);
    /// Moves the bar on while a stage runs.
    void RunCustomUpdate();
    int ActiveAssetID() const { return mining.id; }

protected:
    void OnCreate() override;

private:
    void ShowStatus();

    Needed<Image> assetIcon;
    Needed<Text> assetName, miniGameCompletedTxt, miningStatusTxt, processingTimeTxt;
    Needed<Image> miningProgression;
    Needed<Button> startBtn, sharingButton, cancelButton;

    ActiveMiningData mining;
    std::optional<DateTime> startTime, endTime;  // of the running stage; none when it can't be read
};

}  // namespace harvale
