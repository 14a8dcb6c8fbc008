#pragma once
/// The part of the barn's pane that shows whether the chosen animal is in its shed or on the meadow, with buttons to
/// send it there or to restore its health.

#include <set>

#include "core/Panel.h"
#include "session/Shared.h"

namespace harvale {

struct AssetDetails;

class Grazing : public Component {
    HARVALE_COMPONENT(Grazing)
public:
    /// Shows nothing for assets that never graze.
    void Show(const Shared<AssetDetails>& asset);

protected:
    void OnStart() override;
    void OnSecond() override;

private:
    void SetFeedPauseStatusForAnimals();
    void OpenRestorePopup() const;
    void LinkGrazingPages() const;
    void ConfirmPauseFeedingChanges() const;
    void SendToGraze();
    Task<> UpdateAnimalFeedPause(std::string animalId);

    Shared<AssetDetails> animal;
    std::set<std::string> animalsOnTheirWay;  // ids of animals whose request is under way

    Needed<GameObject> animalFeedPauseStatusHolder;
    Needed<Text> animalFeedPauseStatusMsg;
    Needed<Button> animalFeedPauseBtn, hibernateInfoBtn, restoreHealthBtn;
    Needed<Panel> hibernateInfoHolder, pauseConfirmPanel;
    Needed<Text> hibernateInfoTxt1, hibernateInfoTxt2, hibernateInfoTxt3, hibernateInfoTxt4;
    Needed<Image> pauseConfirmImg;
    Needed<Text> pauseConfirmHeadingTxt, pauseConfirmMsgTxt, hibernationFeeTxt;
    Needed<Button> pauseConfirmYesBtn;
};

}  // namespace harvale
