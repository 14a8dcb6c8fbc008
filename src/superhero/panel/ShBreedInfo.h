#pragma once
/// Tells about the chosen breeding, and offers what its egg needs now.

#include "engine/ui/Button.h"
#include "server/records/Superhero.h"

namespace harvale {

class ShBreedInfo : public Component {
    HARVALE_COMPONENT(ShBreedInfo)
public:
    void Init(const Breedings& shown);
    /// 0 before the first one.
    int GetId() const { return breeding.id; }

protected:
    void OnCreate() override;
    /// An egg wants food again each day.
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
