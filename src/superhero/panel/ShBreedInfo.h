#pragma once
/// Shows the chosen breeding, with buttons to feed and hatch its egg.

#include "engine/ui/Button.h"
#include "server/records/Superhero.h"

namespace harvale {

class ShBreedInfo : public Component {
    HARVALE_COMPONENT(ShBreedInfo)
public:
    void Init(const Breedings& shown);
    /// 0 before a breeding was shown.
    int GetId() const { return breeding.id; }

protected:
    void OnCreate() override;
    /// Updates the buttons: each new day, the egg can be fed again.
    void OnSecond() override { ShowButtons(); }

private:
    void ShowFacts();
    void ShowButtons();

    Needed<Image> breedInfoMaleShImg, breedInfoFemaleShImg, breedInfoEggImg, breedInfoBabyShImg;
    Needed<Text> breedInfoBabyShNameTxt, breedInfoPairTxt;
    Needed<GameObject> breedFeedRequiredHolder;
    Needed<Text> breedFeedReqTxt, breedFeedConsumedTxt, breedStartDateTxt, breedDaysLeftTxt;
    Needed<Button> breedInfoFeedBtn, breedInfoHatchBtn, breedInfoHistoryBtn;
    Breedings breeding;
};

}  // namespace harvale
