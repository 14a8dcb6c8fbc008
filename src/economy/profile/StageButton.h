#pragma once
/// The one control of an account row that goes through stages: it starts something, waits for it, and gives way to a
/// check once that is complete.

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
