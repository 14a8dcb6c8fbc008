#pragma once
/// Asks whether the heroes' powers shall go on, or off. However it ends, the switch on the panel tells the truth.

#include "core/Panel.h"

namespace harvale {

class ShPowerQuestion : public Panel {
    HARVALE_COMPONENT(ShPowerQuestion)
protected:
    void OnStart() override;
    void OnClosed() override;

private:
    Task<> Switch();

    bool turnsOn = false;
    Needed<Button> yesBtn;
};

}  // namespace harvale
