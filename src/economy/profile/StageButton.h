#pragma once
/// Button for the identity check or for verifying the mail address. Its caption follows the state of the check; once
/// that is passed, a check mark takes the button's place.

#include "engine/ui/Button.h"

namespace harvale {

class StageButton : public Component {
    HARVALE_COMPONENT(StageButton)
public:
    /// `stage` is a text of `KycStatusConst`. An unknown one changes nothing.
    void ChangeBtnSprite(std::string_view stage);

    Needed<Button> stageBtn;

private:
    Needed<GameObject> completeMark;
};

}  // namespace harvale
