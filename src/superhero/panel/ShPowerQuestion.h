#pragma once
/// Asks whether the superheroes' powers shall be switched on, or off. When it closes, the switch on the panel shows
/// their real state.

#include "core/Panel.h"

namespace harvale {

class ShPowerQuestion : public Panel {
    HARVALE_COMPONENT(ShPowerQuestion)
protected:
    void OnStart() override;
    void OnClosing() override;

private:
    Task<> Switch();

    bool turnsOn = false;
    Needed<Button> yesBtn;
};

}  // namespace harvale
