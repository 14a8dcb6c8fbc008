#pragma once
/// Says which seeds the player has in his hand, with a button to put them down.

#include "engine/ui/Button.h"

namespace harvale {

class SelectedSeedPanel : public Component {
    HARVALE_COMPONENT(SelectedSeedPanel)
public:
    /// Shows itself with these seeds.
    void UpdatePanel(const std::string& seedId);

    Needed<Button> closeButton;

private:
    Needed<Image> seedIcon;
    Needed<Text> seedNameTxt;
};

}  // namespace harvale
