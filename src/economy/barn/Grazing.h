#pragma once
/// Whether the animal that the barn's pane shows is in its shed or on the meadow, and the buttons that send it there or
/// make it well.

#include <set>

#include "core/Panel.h"
#include "session/Shared.h"

namespace harvale {

struct AssetDetails;

class Grazing : public Component {
    HARVALE_COMPONENT(Grazing)
public:
    /// Nothing shows for what never grazes.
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
    std::set<std::string> animalsOnTheirWay;  // the server was asked to let them out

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
