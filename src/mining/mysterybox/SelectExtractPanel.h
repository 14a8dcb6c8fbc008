#pragma once
/// The pane in which the player pays for a mystery box, with the asset that he chooses.

#include "core/widgets/CardList.h"
#include "engine/ui/Button.h"
#include "server/records/Rewards.h"

namespace harvale {

class SelectExtractPanel : public Component {
    HARVALE_COMPONENT(SelectExtractPanel)
public:
    void AssignData(const MysBoxData& box);
    void UpdateExtractDetails(const std::string& assetId);

protected:
    void OnCreate() override;
    /// Updates the pane: the balance of the chosen asset may have changed.
    void OnSecond() override;

private:
    void CreateExtractList();
    Task<> OpenClaimPanel();

    Needed<Button> closeBtn, getBtn, insufficientBtn;
    Needed<Text> boxName, insufficientText, getforText, getforText_insuff;
    Needed<Image> boxImage;
    Needed<CardList> extractItems;

    MysBoxData data;
    std::string mainExtractId;  // the asset that the player pays with
};

}  // namespace harvale
